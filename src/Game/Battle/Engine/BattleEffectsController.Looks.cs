using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Texts, blasts and flashes. No step reads them, and few are shown when steps are skipped.</summary>
public sealed partial class BattleEffectsController
{
    private const float MissRise = 100, FlashStrength = 0.6f;
    private const double MissSeconds = 1, FlashSeconds = 1, TextSeconds = 0.5;
    private const float TextWidth = 36, TextHeight = 16;
    private const int FlashSize = 24, ShotLightSize = 36;

    private static readonly Color EngineLight = Color.Of(255, 184, 48), RepairLight = Color.Of(70, 208, 122);

    private readonly List<(Vector3 Place, double Until)> recentTexts = [];

    private static readonly Color Cyan = new(0, 1, 1);

    public void MissEffect(MissileEntity missile)
    {
        if (Frames.frameSkipping) return;
        SoundManager.Instance.PlaySound("woosh.ogg", missile.Object.Position, isGlobal: false);
        var hud = BattleController.Instance!.Hud;
        if (MakeMiss(hud.selectionLayer, size: 20) is not { } text) return;
        text.Object.Name = missile.Object.Name + "-MissText";
        text.Object.Position = missile.Object.Position;
        text.Object.MoveTo(text.Object.Position + new Vector3(0, MissRise, 0), MissSeconds).Then(text.Object.Destroy);
    }

    /// <summary>
    /// Shows "Miss" on the display's layer, not below the shot itself, which leaves the screen at once.
    /// </summary>
    public Label? CreateMissText(SceneObject shot)
    {
        if (MakeMiss(BattleController.Instance!.Hud.selectionLayer, size: 12) is not { } text) return null;
        text.Object.Position = shot.Position;
        text.Object.MoveTo(text.Object.Position + new Vector3(0, 5 * text.Object.Height, 0), MissSeconds)
            .Then(text.Object.Destroy);
        return text;
    }

    /// <summary>Shows the blast of a hit: one for each room and frame. A rocket's explosion shines by itself.</summary>
    public void RoomBlast(MissileEntity missile, int hitFrame)
    {
        if (!Frames.frameSkipping && missile is not RocketMissileEntity) missile.FadeLight();
        if (missile.targetRoom is { } room) Blast(room, missile.recordTargetLocalPosition, hitFrame);
    }

    public void RoomBlast(StationMissileEntity missile, int hitFrame)
    {
        if (missile.targetRoom is { } room) Blast(room, room.PositionInWorld, hitFrame);
    }

    private Sprite FlashLight => field ??= PixelLight.Round(FlashSize);
    private Sprite ShotLight => field ??= PixelLight.Round(ShotLightSize);

    /// <param name="tint">The colour of the shot. A white one gets the light of an engine, or of a repair.</param>
    public void LightShot(Image? light, Color tint, bool isRepair = false)
    {
        if (light == null) return;
        light.Enabled = Configuration.LightingFeatureEnabled && !Frames.isUnseen;
        if (!light.Enabled) return;
        light.Sprite ??= ShotLight;
        if (tint == Color.White) tint = isRepair ? RepairLight : EngineLight;
        light.Color = tint.WithAlpha(light.Alpha);
    }

    public void CreateLightFlashOnce(Vector3 position)
    {
        if (!Configuration.LightingFeatureEnabled || Frames.frameSkipping) return;
        var flash = flashLightObjectsPool.Take();
        flash.Position = position;
        if (flash.Get<Graphic>() is not { } light) return;
        if (light is Image picture) picture.Sprite ??= FlashLight;
        light.Alpha = FlashStrength;
        light.FadeTo(0, FlashSeconds).Then(() =>
        {
            if (flash.Get<MemoryPoolObject>() is { } slot) slot.InUse = false;
            flash.Active = false;
            flashLightObjectsPool.GiveBack(flash);
        });
    }

    public void ShowDamageText(Vector3 position, double damage)
    {
        if (TextsAreSeen && ReserveTextPlace(position) is { } place) TakeText()?.Show(place, damage);
    }

    public void ShowShieldDamageText(Vector3 position, double damage) =>
        TakeText()?.Show(position,
            "-" + BattleMath.RoundTo(Math.Abs(damage), 1).ToString(LocalizationStringExtension.NumberCulture), Cyan);

    public void ShowFloatingText(Vector3 position, string text, Color color) =>
        TakeText()?.Show(position, text, color);

    /// <summary>
    /// Reserves a place for a number, next to any that were just shown: above them would be the next deck. Null if the
    /// row is full.
    /// </summary>
    private Vector3? ReserveTextPlace(Vector3 position)
    {
        var now = Clock.Current.Now;
        recentTexts.RemoveAll(shown => shown.Until < now);
        var row = recentTexts.FindAll(shown => MathF.Abs(shown.Place.Y - position.Y) < TextHeight)
            .ConvertAll(static shown => shown.Place.X);
        // Two texts may overlap by a unit, or rounding errors would rule out the places right beside each other.
        var free = row.SelectMany(static x => (float[])[x - TextWidth, x + TextWidth]).Append(position.X)
            .Where(x => row.TrueForAll(other => MathF.Abs(other - x) > TextWidth - 1))
            .MinBy(x => MathF.Abs(x - position.X));
        if (MathF.Abs(free - position.X) > TextWidth) return null;
        recentTexts.Add((position with { X = free }, now + TextSeconds));
        return position with { X = free };
    }

    private bool TextsAreSeen => ShowsTexts && !Frames.frameSkipping;

    private DamageTextController? TakeText() => TextsAreSeen ? damageTextPool.Take().Get<DamageTextController>() : null;

    private void Blast(RoomBattleEntity room, Vector2Double at, int hitFrame)
    {
        if (!Frames.frameSkipping && room.lastFrameHit != hitFrame)
        {
            var effect = roomDamageEffectPool.Take();
            effect.Position = at.ConvertToVector3();
            effect.Get<RoomDamageEffectController>()?.ResetEffect(duration: 1);
        }
        room.lastFrameHit = hitFrame;
    }

    private static Label? MakeMiss(SceneObject? parent, float size)
    {
        if (parent == null || BattleController.Instance!.Hud.textPrefab?.Make<Label>(parent) is not { } text)
            return null;
        text.Text = "MISS".Translate();
        text.Size = size;
        text.Color = new Color(1, 0, 0);
        text.FadeTo(0, MissSeconds);
        return text;
    }
}
