using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Builds the view of the opponent's ship, one step after another.</summary>
public sealed partial class MatchmakingController
{
    /// <summary>The former opponent's ship, or this one's from before the scan, until it is taken away.</summary>
    [NotCopied] public ShipEntity? oldShipEntity { get; private set; }
    [NotCopied] public ShipEntity? targetShipEntity { get; private set; }

    /// <summary>
    /// The player will attack the shown ship, or did so in the replay: it then faces the player's own. In a fleet war
    /// the battle is only created after this view.
    /// </summary>
    public static bool IsAttacking => engagementGroupUserTarget != null
        || (Battles.currentBattle is { } battle && ShipManager.Instance.PlayerShip?.ShipId == battle.AttackingShipId);

    public void ShipCreated(ShipEntity view)
    {
        Remove(oldShipEntity);
        oldShipEntity = targetShipEntity;
        targetShipEntity = view;
        view.CreateGridsNew(_ => Run(GridCreated(view), "Rooms"), flip: IsAttacking, createGridObjects: false);
    }

    private IEnumerator<Wait> GridCreated(ShipEntity view)
    {
        yield return Wait.Frame;
        if (view.IsAlive()) createRoomsDel?.Invoke(view);
    }

    public void RoomsCreated(ShipEntity view)
    {
        view.gridMap.Initialize(view);
        view.InitializeShip();
        createCrewsDel?.Invoke(view);
        view.CreateOrRefreshThrusters();
    }

    public void CrewInitialized(ShipEntity view)
    {
        var group = string.Create(CultureInfo.InvariantCulture, $"InspectShip-{view.QVShip.ShipId}");
        CollectionManager.Instance.ProcessCharacterCollections(view.QVShip.CharactersOnShip, group,
            view.QVShip.OriginalRaceId);
        foreach (var member in view.characterEntities) member.CheckCollections(group);
        shipInitCompleteDel?.Invoke();
    }

    public void RemoveOldShip()
    {
        Remove(oldShipEntity);
        oldShipEntity = null;
    }

    public void RemoveAllShipEntities()
    {
        RemoveOldShip();
        Remove(targetShipEntity);
        targetShipEntity = null;
    }

    private static void Remove(ShipEntity? view)
    {
        if (view.IsAlive()) view.Object.Destroy();
    }
}
