// Fades a figure as one picture: in a fine pattern of the screen, all its parts leave out the same points.
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec2 at;
varying vec4 color;
uniform sampler2D picture0;
void main() {
    vec2 point = floor(gl_FragCoord.xy);
    float pattern = fract(52.9829189 * fract(0.06711056 * point.x + 0.00583715 * point.y));
    if (pattern >= color.a) discard;
    gl_FragColor = texture2D(picture0, at) * vec4(color.rgb / color.a, 1.0);
}
