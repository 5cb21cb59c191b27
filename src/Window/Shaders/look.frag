#version 330
in vec2 pixel;
in vec4 tint;
uniform sampler2D picture;
uniform vec2 texel;
uniform vec4 source;        // the sprite's place in the texture: x, y, width, height in pixels; no width: all of it
uniform float seconds;

uniform sampler2D mask;
uniform vec3 maskRowX;      // window pixel to mask texture coordinates
uniform vec3 maskRowY;
uniform float maskCut;      // 0: no mask; negative: shows what is outside

uniform vec4 _Color, _MainTex, _RimColor, _AddColor, _InnerOutlineColor, _OuterOutlineColor, _PixelOutlineColor,
    _SineGlowColor, _PingPongGlowTo;
uniform vec4 _Hue, _Saturation, _Brightness, _Contrast, _AddColorFade, _DirectionalAlphaFadeFade,
    _DirectionalAlphaFadeRotation, _InnerOutlineFade, _InnerOutlineWidth, _OuterOutlineFade, _OuterOutlineWidth,
    _PixelOutlineWidth, _SineGlowFade, _PingPongGlowFade, _MetalFade, _ShineOffset, _RainbowBrightness, _RainbowFade,
    _FullDistortionFade, _GridFlashFade;
out vec4 result;

vec4 at(vec2 p)
{
    if (source.z > 0.0)
    {
        if (_MainTex.xy != vec2(0.0)) p = source.xy + mod(p - source.xy + _MainTex.xy * source.zw, source.zw);
        if (any(lessThan(p, source.xy)) || any(greaterThanEqual(p, source.xy + source.zw))) return vec4(0.0);
    }
    else p += _MainTex.xy / texel;
    return texture(picture, p * texel);
}

float around(vec2 p, float width)
{
    float found = 0.0;
    for (int i = 0; i < 8; i++)
    {
        float angle = float(i) * 0.7853982;
        found = max(found, at(p + vec2(cos(angle), sin(angle)) * width).a);
    }
    return found;
}

vec3 toHsv(vec3 c)
{
    vec4 p = mix(vec4(c.bg, -1.0, 2.0 / 3.0), vec4(c.gb, 0.0, -1.0 / 3.0), step(c.b, c.g));
    vec4 q = mix(vec4(p.xyw, c.r), vec4(c.r, p.yzx), step(p.x, c.r));
    float d = q.x - min(q.w, q.y);
    return vec3(abs(q.z + (q.w - q.y) / (6.0 * d + 1e-6)), d / (q.x + 1e-6), q.x);
}

vec3 toRgb(vec3 c)
{
    vec3 p = abs(fract(c.xxx + vec3(1.0, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0);
    return c.z * mix(vec3(1.0), clamp(p - 1.0, 0.0, 1.0), c.y);
}

void main()
{
    vec2 size = source.z > 0.0 ? source.zw : 1.0 / texel;
    vec2 place = (pixel - source.xy) / size;
    vec2 p = pixel;
    if (_FullDistortionFade.x > 0.0)
        p += vec2(sin(place.y * 18.0 + seconds * 3.0), cos(place.x * 15.0 + seconds * 2.3)) * 2.0 * _FullDistortionFade.x;

    vec4 c = at(p);
    float solid = c.a;
    c *= _Color;

    if (_Hue.x != 0.0 || _Saturation.x != 0.0)
    {
        vec3 hsv = toHsv(c.rgb);
        hsv.x = fract(hsv.x + _Hue.x);
        hsv.y = clamp(hsv.y * (1.0 + _Saturation.x), 0.0, 1.0);
        c.rgb = toRgb(hsv);
    }
    c.rgb = (c.rgb - 0.5) * (1.0 + _Contrast.x) + 0.5 + _Brightness.x;
    if (_RainbowFade.x > 0.0)
        c.rgb = mix(c.rgb, toRgb(vec3(fract(place.x + place.y + seconds * 0.25), 0.7, 1.0)) * max(c.r, max(c.g, c.b)) * max(_RainbowBrightness.x, 1.0), _RainbowFade.x);
    if (_MetalFade.x > 0.0)
    {
        float light = dot(c.rgb, vec3(0.3, 0.59, 0.11));
        float band = smoothstep(0.12, 0.0, abs(fract(place.x + place.y * 0.5 - seconds * 0.4) - 0.5));
        c.rgb = mix(c.rgb, vec3(light * 1.15) + band * 0.5, _MetalFade.x);
    }
    if (_ShineOffset.x > -1.0 && _ShineOffset.x < 1.0)
        c.rgb += smoothstep(0.15, 0.0, abs(place.y - 0.5 - _ShineOffset.x * 0.5 + (place.x - 0.5) * 0.3)) * 0.6;
    c.rgb += _SineGlowColor.rgb * _SineGlowFade.x * (0.5 + 0.5 * sin(seconds * 4.0)) * 0.6;
    c.rgb = mix(c.rgb, _PingPongGlowTo.rgb, _PingPongGlowFade.x * abs(fract(seconds * 0.5) * 2.0 - 1.0));
    c.rgb += _RimColor.rgb * _RimColor.a * smoothstep(0.25, 0.5, max(abs(place.x - 0.5), abs(place.y - 0.5)));
    if (_GridFlashFade.x > 0.0)
        c.rgb += _GridFlashFade.x * smoothstep(0.9, 1.0, max(fract(pixel.x / 25.0), fract(pixel.y / 25.0))) * vec3(0.3, 0.9, 1.0);
    c.rgb = mix(c.rgb, _AddColor.rgb, clamp(_AddColorFade.x, 0.0, 1.0));

    if (_InnerOutlineFade.x > 0.0 && solid > 0.5)
    {
        float least = 1.0;
        for (int i = 0; i < 8; i++)
        {
            float angle = float(i) * 0.7853982;
            least = min(least, at(p + vec2(cos(angle), sin(angle)) * _InnerOutlineWidth.x).a);
        }
        if (least < 0.5) c.rgb = mix(c.rgb, _InnerOutlineColor.rgb, _InnerOutlineFade.x);
    }
    if (solid < 0.5)
    {
        if (_PixelOutlineWidth.x > 0.0 && around(p, _PixelOutlineWidth.x) > 0.5) c = _PixelOutlineColor;
        else if (_OuterOutlineFade.x > 0.0 && around(p, _OuterOutlineWidth.x) > 0.5)
            c = vec4(_OuterOutlineColor.rgb, _OuterOutlineColor.a * _OuterOutlineFade.x);
    }

    if (_DirectionalAlphaFadeFade.x != 0.0)
    {
        float turn = _DirectionalAlphaFadeRotation.x;
        float along = dot(place - 0.5, vec2(sin(turn), -cos(turn))) + 0.5;
        c.a *= smoothstep(0.0, 0.1, along - _DirectionalAlphaFadeFade.x * 1.1 + 0.1);
    }

    if (maskCut != 0.0)
    {
        vec3 window = vec3(gl_FragCoord.xy, 1.0);
        vec2 m = vec2(dot(maskRowX, window), dot(maskRowY, window));
        bool inside = all(greaterThanEqual(m, vec2(0.0))) && all(lessThan(m, vec2(1.0))) && texture(mask, m).a >= abs(maskCut);
        if (inside != (maskCut > 0.0)) discard;
    }
    result = c * tint;
}
