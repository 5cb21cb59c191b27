#version 330
// Corners come in window pixels from the lower left.
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texturePixel;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 sprite;
uniform vec2 windowSize;
out vec2 pixel;
out vec2 window;            // the driver's own gl_FragCoord can be upside down after a picture was drawn off-screen
out vec4 tint;
flat out vec4 source;

void main()
{
    pixel = texturePixel;
    window = place;
    tint = color;
    source = sprite;
    gl_Position = vec4(place / windowSize * 2.0 - 1.0, 0.0, 1.0);
}
