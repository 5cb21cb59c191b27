/*
 * Spawns drifting things in pairs over the map at a steady interval and scores each hit by how
 * small the thing was. Enabling the component clears its children and starts the endless spawning
 * task. Each spawned thing calls back into Hit, which shakes the map, picks a tier, updates the
 * streak and shows the verdict before destroying the thing.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A pastime: lost things drift over the map. The smaller they are when they are hit, the better.</summary>
public sealed class Astrays : MapPart
{
    private const double Pause = 5, ShakeTime = 0.2;
    private const int AtOnce = 2;
    private const float ShakeStep = 4;

    /// <summary>What a hit is worth, by how small the thing was. Equally good hits in a row are counted.</summary>
    private static readonly (float Below, string Text, Color Color, bool IsGood)[] Tiers =
    [
        (0.05f, "LEGEND", Color.Of(255, 163, 26), IsGood: true),
        (0.15f, "PERFECT", Color.Of(255, 235, 4), IsGood: true),
        (0.25f, "GREAT", new(0, 1, 0), IsGood: true),
        (0.5f, "COOL", new(0, 1, 1), IsGood: false),
        (float.MaxValue, "NOT BAD", Color.White, IsGood: false),
    ];

    public Template prefAstray = null!;
    public Template prefAstrayEvaluateText = null!;

    private int? previousTier;
    private int combo = 1;

    protected override void OnEnabled()
    {
        Object.DestroyChildren();
        Run(ScheduleToCreateAstrayRandomly());
    }

    private IEnumerator<Wait> ScheduleToCreateAstrayRandomly()
    {
        while (true)
        {
            yield return Wait.Seconds(Pause);
            for (var i = 0; i < AtOnce; i++)
            {
                var astray = prefAstray.Make<GalaxyAstray>(Object);
                astray.onAstrayHit = () => Hit(astray);
            }
        }
    }

    private void Hit(GalaxyAstray astray)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Map.map.Object.Shake(new Vector2(ShakeStep * (astray.Kinds - astray.spriteIndex)), ShakeTime);
        var scale = astray.Object.LocalScale.X;
        // Takes the first tier whose limit lies above the scale, so Tiers must stay in ascending
        // order: 0.1 gives PERFECT, exactly 0.15 gives GREAT. The last limit catches the rest.
        var tier = Array.FindIndex(Tiers, each => scale < each.Below);
        // Two PERFECT hits in a row show X 2, a third X 3; a hit in another tier starts again at
        // 1. COOL and NOT BAD never count up.
        var isCombo = tier == previousTier && Tiers[tier].IsGood;
        previousTier = tier;
        combo = isCombo ? combo + 1 : 1;
        var text = prefAstrayEvaluateText.Make<GalaxyAstrayEvaluateText>(View.uiLayer.Object);
        text.Object.LocalPosition = new(0, View.uiLayer.Object.Height / 4, 0);
        text.SetTextWithColor(Tiers[tier].Text.Translate() + (isCombo ? $" X {combo}" : " !"), Tiers[tier].Color);
        astray.Object.Destroy();
    }
}
