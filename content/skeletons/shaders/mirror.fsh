// A likeness in dark glass: one colour, brighter where the original is bright, and a little transparent.
precision mediump float;
varying vec2 at;
varying vec4 color;
uniform sampler2D picture0;
void main() {
    vec4 pixel = texture2D(picture0, at);
    float brightness = dot(pixel.rgb, vec3(0.299, 0.587, 0.114));
    vec3 glass = mix(vec3(0.13, 0.09, 0.24) * pixel.a, vec3(0.82, 0.74, 1.0) * pixel.a, brightness / max(pixel.a, 0.01));
    gl_FragColor = vec4(glass, pixel.a) * color * 0.88;
}
