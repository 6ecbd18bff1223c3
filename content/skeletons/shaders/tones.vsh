attribute vec2 position;
attribute vec2 texturePoint;
attribute vec4 tint;
uniform vec4 place;
varying vec2 at;
varying vec4 color;
void main() {
    gl_Position = vec4(position * place.xy + place.zw, 0.0, 1.0);
    at = texturePoint;
    color = tint;
}
