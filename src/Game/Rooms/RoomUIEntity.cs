using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The card of all stored rooms of one design and skin.</summary>
public partial class RoomUIEntity : RoomEntity
{
    public const int MAX_STACK = 5;

    private const float Step = 4, SmallStep = 2;

    private readonly List<SceneObject> _stackRooms = [];

    public int skinId;

    /// <summary>How many stored rooms it stands for.</summary>
    public int Quantity { get; private set; }
    public string Key => KeyOf(inventoryRoomDesign?.RoomDesignId ?? 0, skinId);

    public static string KeyOf(int roomDesignId, int skinId) =>
        string.Create(CultureInfo.InvariantCulture, $"{roomDesignId}-{skinId}");

    /// <summary>Counts again; with none left, the card disappears.</summary>
    public override void CheckNotifications()
    {
        if (shipEntity.OrNull() is not { } ship || ship.QVShip != ShipManager.Instance.PlayerShip
                || GameController.CurrentScene == GameSceneName.BattleScene)
            return;
        Quantity = ship.QVShip.GetNumberOfRoomsOfSameDesignInInventory(inventoryRoomDesign?.RoomDesignId ?? 0, skinId);
        if (Quantity < 1)
        {
            ship.roomEntities.Remove(this);
            IHomeScene.Current?.dictRoomInventory.Remove(Key);
            Object.Destroy();
            return;
        }
        if (quantityText.OrNull()?.GetBelow<Label>() is { } label)
        {
            label.Text = Quantity.ToString(CultureInfo.InvariantCulture);
            quantityText!.SetLast();
        }
        RefreshStackRoomUI();
    }

    /// <summary>
    /// Draws a pile behind the card, one copy for each room, up to a limit. The card's contents cover its picture: the
    /// first copy shows it again.
    /// </summary>
    public void RefreshStackRoomUI()
    {
        var shown = Quantity < 2 ? 0 : Math.Min(Quantity, MAX_STACK);
        while (_stackRooms.Count < shown) _stackRooms.Add(MakeStacked(_stackRooms.Count));
        for (var i = 0; i < _stackRooms.Count; i++) _stackRooms[i].Active = i < shown;
    }

    /// <summary>Hidden while the card is dragged.</summary>
    public void EnableStackEffect(bool enable)
    {
        if (enable) RefreshStackRoomUI();
        else _stackRooms.ForEach(static room => room.Active = false);
    }

    /// <summary>A stored room is undamaged.</summary>
    public override void UpdateHPBars()
    {
        foreach (var bar in hpBars) bar.Get<Graphic>()!.Alpha = 1;
    }

    private SceneObject MakeStacked(int place)
    {
        var step = inventoryRoomDesign?.IsSingleGrid == true ? SmallStep : Step;
        var copy = new SceneObject($"{Object.Name}-Stack{place}", Object) { Size = Object.Size };
        copy.LocalPosition = new Vector3(place * step, -place * step, 0);
        var image = copy.Add<Image>();
        image.Sprite = Object.Get<Image>()?.Sprite;
        image.Kind = ImageKind.Simple;
        image.CatchesPointer = false;
        if (frame.OrNull()?.Get<Image>() is { } own)
        {
            var border = new SceneObject(copy.Name + "-Frame", copy) { Size = copy.Size }.Add<Image>();
            border.Sprite = own.Sprite;
            border.Material = own.Material;
            border.Kind = ImageKind.Sliced;
            border.CatchesPointer = false;
        }
        copy.SetFirst();
        return copy;
    }
}
