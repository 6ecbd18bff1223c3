// Gives a picture drawn in greys a colour: ink where it is black, the colour itself halfway, bone where it is white.
precision mediump float;
varying vec2 at;
varying vec4 color;
uniform sampler2D picture0;
void main() {
    vec4 pixel = texture2D(picture0, at);
    float tone = 2.0 * pixel.r / max(pixel.a, 0.01);
    vec3 own = color.rgb / max(color.a, 0.01);
    vec3 paper = mix(mix(vec3(0.165, 0.106, 0.133), own, min(tone, 1.0)), vec3(1.0, 0.965, 0.878), max(tone - 1.0, 0.0));
    gl_FragColor = vec4(paper * pixel.a, pixel.a) * color.a;
}
