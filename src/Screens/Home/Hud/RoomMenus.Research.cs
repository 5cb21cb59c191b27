/*
 * Offers and carries out the actions of a research room. SelectionMenu collects the buttons from
 * ActionsFor; their handlers read the room from the HUD's selection and end by clearing it.
 * Cancelling goes on through a dialog and a request to CancelResearchComplete.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Opens the laboratory, and cancels research.</summary>
public sealed partial class RoomMenus
{
    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected
                is not RoomMainEntity { Room: { Locked: false, constructing: false, RoomType: RoomType.Research } })
            yield break;
        yield return new(ActionPlace.Work, "Research", "icon.research", ActionColor.Green, ShowResearchMenu);
        // Cancel is offered only while some research is running.
        if (ResearchManager.GetCurrentResearch() != null)
            yield return new(ActionPlace.Second, "Cancel", "icon.cross", ActionColor.Red, CancelResearchClicked);
    }

    public void ShowResearchMenu()
    {
        if (Hud.selectedObject.OrNull() is not { } room) return;
        MenuPanelController.Open<ResearchMenuPanel>(panel => panel.selectedRoom = room);
        Hud.DeselectRoom(room);
    }

    public void CancelResearchClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Taken before the selection is cleared, as the reply needs the room later.
        var room = Hud.selectedObject.OrNull()?.Get<RoomMainEntity>();
        if (room != null && ResearchManager.GetCurrentResearch() is { ResearchDesign: { } design } research)
            AlertController.ShowOptionPanel("Cancel Research".Translate(),
                "Are you sure you want to cancel the current ongoing {0} Research? You will only receive a partial refund of any Research costs!".Filled($"<color=lime>{design.ResearchName}</color>"),
                () => ResearchManager.Instance.CancelResearch(research.ResearchId,
                    error => CancelResearchComplete(error, room)));
        // Runs straight after the dialog is opened, without waiting for the answer, and also when
        // there was nothing to cancel.
        Hud.DeselectRoom(room?.Object);
    }

    private static void CancelResearchComplete(QVServerMessage? error, RoomMainEntity researchRoom)
    {
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        // The room and the HUD may be gone by the time the reply arrives, hence both checks.
        researchRoom.OrNull()?.StopProgressBarCoroutine(hide: true);
        Hud.OrNull()?.UpdateAllResourcePanels();
    }
}
