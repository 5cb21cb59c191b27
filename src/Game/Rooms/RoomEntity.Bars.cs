using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One bar for each whole point that a room can take, and the tint of one that has none left.</summary>
public partial class RoomEntity
{
    public const int AllHpBars = -1;

    private const int Hundredths = 100;
    private const float Faint = 0.1f;

    [NotState]
    public bool ShowHp
    {
        get;
        set
        {
            field = value;
            ApplyHpBarVisibility();
        }
    } = true;

    /// <summary>Set by a power command, and cleared half a second later. Kept for its name: nothing reads it.</summary>
    [NotState] public bool SetHighlighted { get; set; } = true;

    /// <param name="hpBarCount"><see cref="AllHpBars"/> for as many as the record says.</param>
    /// <param name="bonusHPBars">For what reinforcement adds.</param>
    public virtual void RecreateHpBars(int hpBarCount, int bonusHPBars)
    {
        ClearHpBars();
        if (!frameBarContainer.IsAlive()) return;
        if (hpBarCount == AllHpBars) hpBarCount = (int)((Room?.MaxHp ?? 0) / Hundredths);
        if (hpBarCount < 1) return;
        var ship = shipEntity.OrNull()?.QVShip.ShipDesign;
        AddBars(hpBars, hpBarCount, ship?.HpBarSprite);
        AddBars(tempHpBars, bonusHPBars, ship?.TempHpBarSprite);
        frameBarContainer.Get<RoomPowerBarContainer>()?.RefreshCellSize();
        ApplyHpBarVisibility();
        UpdateHPBars();
    }

    public virtual void UpdateHPBars()
    {
        Fill(hpBars, Room?.Hp ?? 0);
        Fill(tempHpBars, Room?.ReinforcedHp ?? 0);
    }

    /// <summary>Red, as long as a room that gives or takes power has no point left.</summary>
    public virtual void UpdateRoomStatusOverlay()
    {
        if (!overlay.IsAlive()) return;
        var isOut = Room is { RoomStatus: not RoomStatus.Building, Hp: <= 0 } && RoomDesign is { } design
            && (design.MaxPowerGenerated >= 1 || design.MaxSystemPower >= 1);
        if (overlayIcon.IsAlive()) overlayIcon.Active = false;
        overlay.Active = isOut;
        overlay.Get<Graphic>()!.Color = isOut ? new Color(1, 0, 0, 0.2f) : new Color(0, 0, 0, 0.5f);
        foreach (var mark in (SceneObject?[])[text, logo])
        {
            if (mark.OrNull()?.Get<Graphic>() is { } graphic) graphic.Color = isOut ? Markup.Red : Color.White;
        }
        if (door[1].OrNull()?.Get<Graphic>() is { } front) front.Alpha = isOut ? 0.5f : 1;
    }

    protected virtual void ApplyHpBarVisibility()
    {
        foreach (var bar in hpBars) bar.Get<Graphic>()!.Color = ShowHp ? Color.White : Color.Clear;
    }

    protected void ClearHpBars()
    {
        foreach (var bar in hpBars.Concat(tempHpBars)) bar.Destroy();
        hpBars.Clear();
        tempHpBars.Clear();
    }

    private void AddBars(List<SceneObject> bars, int count, SpriteDesign? sprite)
    {
        if (sprite == null) return;
        for (var i = 0; i < count; i++)
        {
            var bar = new SceneObject($"{Object.Name}-HpBar{i}", frameBarContainer);
            bar.SetFirst();
            var image = bar.Add<Image>();
            image.Sprite = sprite.EngineSprite;
            image.Kind = ImageKind.Sliced;
            image.SortingLayer = SortingLayer.RoomOuter;
            image.SortingOrder = 4;
            image.CatchesPointer = false;
            bars.Add(bar);
        }
    }

    private static void Fill(List<SceneObject> bars, double hp)
    {
        var points = (float)(hp / Hundredths);
        for (var i = 0; i < bars.Count; i++)
        {
            var filled = Math.Clamp(points - i, 0, 1);
            bars[i].Get<Graphic>()!.Alpha = filled * (1 - Faint) + Faint;
        }
    }
}
