using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A box at an explored star. It opens only for a ship that is there.</summary>
public sealed class GSExplorationGift : Component
{
    [NotCopied] public Action<SceneObject>? clickCallback { get; set; }
    [NotCopied] public MissionDesign? currentMissionDesign { get; set; }

    private void GiftClicked()
    {
        if (ShipManager.Instance.PlayerShip is { IsTraveling: false } ship
                && ship.DestinationStarSystemId == currentMissionDesign?.StarSystemId)
            clickCallback?.Invoke(Object);
        else AlertController.ShowAlert("You are too far away".Translate(),
            "You must travel to this star system before you can collect this reward.".Translate(), isError: true);
    }
}
