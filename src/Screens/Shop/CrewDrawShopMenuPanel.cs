/*
 * Lists the ways to recruit crew, each with its price, and starts a draw when one is chosen. For
 * mission builders it shows a crew editor instead, and ShowMenu decides between the two.
 * Recruiting holds the daily count and does the hiring; when the new member's assets are ready it
 * calls AssetDownloadComplete, which leaves the shop for the main scene.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where new crew is found: each place has its people and its price.</summary>
public sealed class CrewDrawShopMenuPanel : MenuPanel
{
    public SceneObject drawsSelectionList = null!;
    public ScrollArea crewScrollRect = null!;
    public SceneObject drawCountPanel = null!;
    public Label drawCountText = null!;
    public Template drawRow = null!;

    /// <summary>Builders of missions make crew here.</summary>
    public SceneObject crewBuilder = null!;

    private static bool IsEditor => UserManager.Instance.user.UserType == UserType.Mission;

    /// <summary>
    /// Made on first use and then kept, so the rows, the counter and the purchase all ask the same
    /// object.
    /// </summary>
    private Recruiting Recruiting => field ??= new Recruiting(this, static () => { }, AssetDownloadComplete);

    public override void ShowMenu()
    {
        base.ShowMenu();
        // During the tutorial the list can't be scrolled until the step TapRecruit is reached.
        crewScrollRect.Vertical = !TutorialManager.tutorialing
            || TutorialManager.currentStep >= TutorialStep.TapRecruit;
        if (IsEditor) ShowEditor();
        else UpdateCrewsSubMenu();
    }

    /// <summary>Crew may have been hired in the panel above: the next one costs more.</summary>
    public override void MenuReturnedCallback() => ShowDraws();

    protected override void DayChanged() => ShowDraws();

    public void UpdateCrewsSubMenu()
    {
        drawsSelectionList.DestroyChildren();
        drawCountPanel.Active = Recruiting.IsLimited;
        // The label never goes below 0, while the rows below receive the count as it is.
        drawCountText.Text = Math.Max(0, Recruiting.LeftToday).ToString(CultureInfo.InvariantCulture);
        foreach (var draw in DesignTables.DrawDesigns.All.Where(static draw =>
            (draw.VisibilityFlags & VisibilityFlags.AlwaysHide) == 0).OrderBy(static draw => draw.OrderIndex))
        {
            var row = drawRow.Make(drawsSelectionList).Get<ShopCrewDrawItem>()!;
            // Each row hands back the price to pay, and the draw it belongs to is captured here.
            row.purchaseAction = price => PurchaseNewCrew(draw, price);
            row.SetDrawItem(draw, ShipManager.Instance.PlayerShip, Recruiting.LeftToday);
        }
    }

    private void ShowDraws()
    {
        // Editors have the list hidden, so a new day or a return to this panel must not bring back
        // the counter.
        if (!IsEditor) UpdateCrewsSubMenu();
    }

    private void ShowEditor()
    {
        titleText.OrNull()?.Text = "Crew Editor".Translate();
        crewScrollRect.Object.Active = false;
        drawCountPanel.Active = false;
        crewBuilder.Active = true;
        // The builder is made only once; showing the menu again keeps the existing one.
        if (crewBuilder.Children.Count == 0) Templates.Current.Get("Tools/CrewBuilder").Make(crewBuilder);
    }

    private void HelpButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SharedManager.OpenWebSite("/Home/Draws");
    }

    private void PurchaseNewCrew(DrawDesign draw, int price)
    {
        // The count is checked again at the moment of purchase, since it may have changed after
        // the rows were made. With no draws left, StopWhenFull isn't called at all.
        if (Recruiting.LeftToday > 0 && !Recruiting.StopWhenFull()) Recruiting.CrewPurchaseConfirmed(draw, price);
    }

    private void AssetDownloadComplete(QVMainCharacter member)
    {
        // The panels are closed first, so that the main scene is in view when it receives the new
        // member.
        MenuPanelController.CloseAllMenuPanels();
        MainSceneUIManager.Instance.OrNull()?.CrewDownloaded(member, crewDrawItem: null);
    }
}
