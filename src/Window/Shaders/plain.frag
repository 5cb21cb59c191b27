#version 330
in vec2 pixel;
in vec4 tint;
uniform sampler2D picture;
uniform vec2 texel;
out vec4 result;

void main()
{
    result = texture(picture, pixel * texel) * tint;
}
