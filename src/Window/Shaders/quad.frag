#version 330
// COLOR, EFFECT, OUTLINE, RIM, SCROLL and MASK are defined as the look needs them: drivers without a graphics card run every line.
in vec2 pixel;
in vec2 window;
in vec4 tint;
flat in vec4 source;        // the sprite's place in the texture: x, y, width, height in pixels; no width: all of it
uniform sampler2D picture;
uniform vec2 texel;
uniform float seconds;

uniform sampler2D mask;
uniform vec3 maskRowX;      // window pixel to mask texture coordinates
uniform vec3 maskRowY;
uniform float maskCut;      // negative: shows what is outside

uniform vec4 _Color, _MainTex, _RimColor, _AddColor, _InnerOutlineColor, _OuterOutlineColor, _PixelOutlineColor,
    _SineGlowColor, _PingPongGlowTo;
uniform vec4 _Hue, _Saturation, _Brightness, _Contrast, _AddColorFade, _DirectionalAlphaFadeFade,
    _DirectionalAlphaFadeRotation, _InnerOutlineFade, _InnerOutlineWidth, _OuterOutlineFade, _OuterOutlineWidth,
    _PixelOutlineWidth, _SineGlowFade, _PingPongGlowFade, _MetalFade, _ShineFade, _ShineOffset, _RainbowBrightness,
    _RainbowFade, _FullDistortionFade, _GridFlashFade;
out vec4 result;

vec4 box;                   // where the picture is in the texture

bool isOutside(vec2 p) { return any(lessThan(p, box.xy)) || any(greaterThanEqual(p, box.xy + box.zw)); }

float solidAt(vec2 p) { return isOutside(p) ? 0.0 : texelFetch(picture, ivec2(p), 0).a; }

// The most and the least solid pixel within a distance. Ring by ring: thin parts count too.
vec2 around(vec2 p, float width)
{
    vec2 found = vec2(0.0, 1.0);
    for (float r = min(width, 8.0); r > 0.0; r -= 1.0)
    {
        float d = r * 0.7071;
        vec4 a = vec4(solidAt(p + vec2(r, 0.0)), solidAt(p - vec2(r, 0.0)), solidAt(p + vec2(0.0, r)), solidAt(p - vec2(0.0, r)));
        vec4 b = vec4(solidAt(p + vec2(d, d)), solidAt(p - vec2(d, d)), solidAt(p + vec2(d, -d)), solidAt(p - vec2(d, -d)));
        vec4 most = max(a, b), least = min(a, b);
        found.x = max(found.x, max(max(most.x, most.y), max(most.z, most.w)));
        found.y = min(found.y, min(min(least.x, least.y), min(least.z, least.w)));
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

vec3 colored(vec3 c)
{
    vec3 hsv = toHsv(c);
    c = toRgb(vec3(fract(hsv.x + _Hue.x), clamp(hsv.y * (1.0 + _Saturation.x), 0.0, 1.0), hsv.z));
    return (c - 0.5) * (1.0 + _Contrast.x) + 0.5 + _Brightness.x;
}

vec3 lit(vec3 c, vec2 place)
{
    vec3 rainbow = toRgb(vec3(fract(place.x + place.y + seconds * 0.25), 0.7, 1.0));
    c = mix(c, rainbow * max(c.r, max(c.g, c.b)) * max(_RainbowBrightness.x, 1.0), _RainbowFade.x);

    float band = 1.0 - smoothstep(0.0, 0.12, abs(fract(place.x + place.y * 0.5 - seconds * 0.4) - 0.5));
    c = mix(c, vec3(dot(c, vec3(0.3, 0.59, 0.11)) * 1.15 + band * 0.5), _MetalFade.x);

    float shine = _ShineFade.x > 0.0 ? fract(seconds * 0.4) * 4.0 - 1.0 : _ShineOffset.x;
    if (shine > -1.0 && shine < 1.0) c += 0.6 - 0.6 * smoothstep(0.0, 0.15, abs(place.y - 0.5 + shine * 0.5 + (place.x - 0.5) * 0.3));

    c += _SineGlowColor.rgb * _SineGlowFade.x * (0.3 + 0.3 * sin(seconds * 4.0));
    return mix(c, _PingPongGlowTo.rgb, _PingPongGlowFade.x * abs(fract(seconds * 0.5) * 2.0 - 1.0));
}

// Light on the sprite's edge; on a grid, a wave runs over the lines.
vec3 rim(vec2 place)
{
    float wave = mix(1.0, step(0.92, sin(seconds * 1.5 - (window.x + window.y) * 0.01)), _GridFlashFade.x);
    return _RimColor.rgb * _RimColor.a * wave * max(_GridFlashFade.x, smoothstep(0.25, 0.5, max(abs(place.x - 0.5), abs(place.y - 0.5))));
}

void main()
{
    box = source.z > 0.0 ? source : vec4(0.0, 0.0, 1.0 / texel);
    vec2 p = pixel;
#if defined(EFFECT) || defined(RIM)
    // Effects change from one picture pixel to the next, not within one.
    vec2 place = (floor(pixel - box.xy) + 0.5) / box.zw;
#endif
#ifdef EFFECT
    p += vec2(sin(p.y * 0.4 + seconds * 3.0), cos(p.x * 0.3 + seconds * 2.3)) * 1.2 * _FullDistortionFade.x;
#endif
#ifdef SCROLL
    vec2 from = box.xy + mod(p - box.xy + _MainTex.xy * box.zw, box.zw);
#else
    vec2 from = p;
#endif
    vec4 c = texture(picture, from * texel);
#if defined(EFFECT) || defined(OUTLINE)
    if (source.z > 0.0 && isOutside(p)) c = vec4(0.0);
#endif
    float solid = c.a;

#ifdef COLOR
    c *= _Color;
    c.rgb = colored(c.rgb);
#endif
#ifdef EFFECT
    c.rgb = lit(c.rgb, place);
#endif
#ifdef RIM
    c.rgb += rim(place);
#endif
#ifdef COLOR
    c.rgb = mix(c.rgb, _AddColor.rgb, clamp(_AddColorFade.x, 0.0, 1.0));
#endif
#ifdef OUTLINE
    // A sprite has one inner and one outer outline: of two outer ones, the thin one wins over the wide one.
    vec4 outer = _PixelOutlineWidth.x > 0.0 ? _PixelOutlineColor : vec4(_OuterOutlineColor.rgb, _OuterOutlineColor.a * _OuterOutlineFade.x);
    float outerWidth = _PixelOutlineWidth.x > 0.0 ? _PixelOutlineWidth.x : _OuterOutlineFade.x > 0.0 ? _OuterOutlineWidth.x : 0.0;
    vec2 near = around(p, solid > 0.5 ? _InnerOutlineWidth.x : outerWidth);
    if (solid > 0.5) c.rgb = mix(c.rgb, _InnerOutlineColor.rgb, near.y < 0.5 ? _InnerOutlineFade.x : 0.0);
    else if (near.x > 0.5) c = outer;
#endif
#ifdef EFFECT
    float turn = _DirectionalAlphaFadeRotation.x;
    float along = dot(place - 0.5, vec2(sin(turn), -cos(turn))) + 0.5;
    if (_DirectionalAlphaFadeFade.x != 0.0) c.a *= smoothstep(0.0, 0.1, along - _DirectionalAlphaFadeFade.x * 1.1 + 0.1);
#endif
#ifdef MASK
    vec2 m = vec2(dot(maskRowX, vec3(window, 1.0)), dot(maskRowY, vec3(window, 1.0)));
    bool inside = all(greaterThanEqual(m, vec2(0.0))) && all(lessThan(m, vec2(1.0))) && texture(mask, m).a >= abs(maskCut);
    if (inside != (maskCut > 0.0)) discard;
#endif
    result = c * tint;
}
