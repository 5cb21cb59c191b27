using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Hands a selected room, item or drawn crew member on to its menu.</summary>
public sealed partial class RoomMenus : HomePart
{
    public void RebuildAmmoClicked() => Later.Answer();

    public void CrewDownloaded(QVMainCharacter character, QVItem? crewDrawItem)
    {
        AlertController.HideAlert();
        (CrewDisplaySceneController.PurchasedQVCharacter, CrewDisplaySceneController.currentItem) = (character, crewDrawItem);
        Home.GoToScene(nameof(GameSceneName.CrewDisplayScene));
    }
}
