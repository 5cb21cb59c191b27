using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Goods that are ready in a room: a tap collects them.</summary>
public partial class ItemMainEntity : ItemEntity
{
    private const float Swing = 2, Beat = 2.4f;

    public Image icon = null!;
    public Label amount = null!;

    /// <param name="isFull">Whether the store has no space for the goods.</param>
    public void Show(RoomEntity room, RoomDesign design, int produced, bool isFull)
    {
        sourceRoom = room;
        shipEntity = room.shipEntity;
        quantity = produced;
        maximum = design.ManufactureCapacity;
        itemType = design.ManufactureType;
        icon.Sprite = SpriteDesign.ByKey(Production.Brings(design.ManufactureType) switch
        {
            CurrencyType.Mineral => "iconMineral",
            CurrencyType.Gas => "iconFuel",
            CurrencyType.Supply => "Supply_Icon",
            _ => "iconCash",
        })?.EngineSprite;
        amount.Text = isFull ? "Full".Translate() : produced.ToFormattedString(roundUp: true);
    }

    /// <summary>Lets the goods fly to their counter, while the bubble fades.</summary>
    public void FlyAway()
    {
        if (Object.Get<PointerEvents>() is { } events) events.Enabled = false;
        IHomeScene.Current?.GoodsCollected(icon, itemType);
        Object.GetOrAdd<OpacityGroup>().FadeTo(0, 0.2).Then(Object.Destroy);
    }

    /// <summary>Moves the goods gently up and down.</summary>
    protected override void OnFrame() =>
        Object.DrawOffset.Place = new(0,
            MathF.Round(Swing * MathF.Sin((float)(Clock.Current.Now % Beat / Beat) * MathF.Tau)));
}
