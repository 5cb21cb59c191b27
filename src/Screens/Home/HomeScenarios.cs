using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The home scene as players find it, and what they make of it.</summary>
public abstract class HomeScenario : Scenario
{
    protected static MainSceneController Home => MainSceneController.Instance!;
    protected static MainSceneUIManager Hud => MainSceneUIManager.Instance!;

    public override int Frames => 150;

    public override void Open(SceneObject canvas)
    {
        Prepare();
        SimpleManager.TellPlayerDataArrived();
        var scene = Templates.Current.Get("Scenes/MainScene").Make();
        scene.Run(Steps());
    }

    /// <summary>Changes the player's records before the scene opens.</summary>
    protected virtual void Prepare() { }

    /// <summary>Once all is built.</summary>
    protected virtual void Play() { }

    protected static RoomEntity Room(RoomType type) => Home.playerShipEntity!.roomEntities.Find(room => room.RoomDesign?.RoomType == type)!;

    private IEnumerator<Wait> Steps()
    {
        yield return Wait.Until(static () => Home.gameReady);
        yield return Wait.Seconds(1);
        Play();
    }
}

public sealed class HomeNear : HomeScenario;

public sealed class HomeFar : HomeScenario
{
    protected override void Play() => Home.EnvelopCanvasOverShip(1.5f, 0.3f);
}

public sealed class HomeRoomSelected : HomeScenario
{
    protected override void Play() => Hud.selectedObject = Room(RoomType.Shield).Object;
}

public sealed class HomeCrewTab : HomeScenario
{
    protected override void Play() => Hud.ShowCharacterInventory();
}

public sealed class HomeRoomTab : HomeScenario
{
    protected override void Play()
    {
        Hud.ShowRoomInventory();
        Hud.ShowResourceSubMenu((int)ResourcePanel.Kind.Minerals);
    }
}

public sealed class HomeItemTab : HomeScenario
{
    protected override void Play()
    {
        Hud.ShowEquipmentInventory();
        Hud.inventory.ShowFilterPanel(InventoryFilterType.Item);
    }
}
