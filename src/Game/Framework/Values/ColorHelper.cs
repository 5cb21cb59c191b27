/*
 * Gives named colours for the display from two frozen tables that are filled once, when the class
 * is initialised, and only read afterwards. GetColor looks a preset up in the first; its entries
 * are written either as fractions from 0 to 1 or as 0 to 255 channels that ColorRGB.ToColor
 * converts. The gradient table is keyed by rarity and keeps the unconverted channels, so whoever
 * needs a Color from it has to call ToColor. EnumExtensions takes its rarity colours from the
 * presets.
 */
using System.Collections.Frozen;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The colours that mean something: rarities, ranks, sides.</summary>
public static class ColorHelper
{
    public enum ColorPresets
    {
        Highlight, CCHighlight, Common, Elite, Unique, Epic, Hero, Special, Legendary, Trophy, LightGray, Purple,
        Orange, Brown, Oskwell, FleetFriendly, FleetEnemy,
    }

    /// <summary>
    /// Channels are meant to run from 0 to 255 but aren't checked. Dividing by a float keeps the
    /// fraction: (0, 161, 217) becomes about (0, 0.631, 0.851).
    /// </summary>
    public readonly record struct ColorRGB(int r, int g, int b)
    {
        /// <summary>Its alpha is a little over 1, which is drawn like 1.</summary>
        public Color ToColor() => new(r / 255f, g / 255f, b / 255f, 256 / 255f);
    }

    public static readonly FrozenDictionary<ColorPresets, Color> colorPresets = new Dictionary<ColorPresets, Color>
    {
        [ColorPresets.Highlight] = new(0.24f, 0.85f, 0.93f),
        [ColorPresets.CCHighlight] = new(0.24f, 1, 0.93f),
        [ColorPresets.Common] = new ColorRGB(170, 179, 182).ToColor(),
        [ColorPresets.Elite] = new ColorRGB(230, 241, 245).ToColor(),
        [ColorPresets.Unique] = new ColorRGB(0, 161, 217).ToColor(),
        [ColorPresets.Epic] = new ColorRGB(151, 104, 209).ToColor(),
        [ColorPresets.Hero] = new ColorRGB(254, 180, 28).ToColor(),
        [ColorPresets.Special] = new ColorRGB(255, 255, 132).ToColor(),
        [ColorPresets.Legendary] = new ColorRGB(239, 195, 67).ToColor(),
        [ColorPresets.Trophy] = new(1, 0.82f, 0.01f),
        [ColorPresets.LightGray] = new(0.67f, 0.67f, 0.67f),
        [ColorPresets.Purple] = new(0.5f, 0, 0.5f),
        [ColorPresets.Orange] = new(1, 0.5f, 0),
        [ColorPresets.Brown] = new(0.6f, 0.4f, 0.2f),
        [ColorPresets.Oskwell] = new(1, 0.92156863f, 0.015686275f),
        [ColorPresets.FleetFriendly] = new ColorRGB(0, 255, 132).ToColor(),
        [ColorPresets.FleetEnemy] = new ColorRGB(255, 106, 0).ToColor(),
    }.ToFrozenDictionary();

    /// <summary>The darker end of the gradients behind item and crew cards.</summary>
    public static readonly FrozenDictionary<Rarity, ColorRGB> gradientColors = new Dictionary<Rarity, ColorRGB>
    {
        [Rarity.Common] = new(24, 24, 24), [Rarity.Elite] = new(130, 130, 130), [Rarity.Unique] = new(0, 89, 159),
        [Rarity.Epic] = new(138, 0, 86), [Rarity.Hero] = new(188, 76, 0), [Rarity.Special] = new(197, 183, 38),
        [Rarity.Legendary] = new(229, 164, 0),
    }.ToFrozenDictionary();

    /// <summary>
    /// The lookup has no fallback: a preset without an entry throws KeyNotFoundException, so a new
    /// member of ColorPresets needs a colour in the table too.
    /// </summary>
    public static Color GetColor(ColorPresets preset) => colorPresets[preset];
}
