using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One place to go, and how far it is. Open, it says more.</summary>
public sealed class MissionListSelection : Component
{
    private static readonly Color Special = Color.Of(255, 235, 4), Usual = new(0, 1, 1),
        SpecialLine = Color.Of(255, 184, 48), UsualLine = Color.Of(41, 199, 232);
    private static readonly Color Known = Color.Of(143, 169, 201), Unknown = Color.Of(93, 118, 150);

    public Image icon = null!;
    public Image divider = null!;
    public Label nameText = null!;
    public SceneObject facts = null!;
    public SceneObject travelTime = null!;
    public Label travelTimeText = null!;
    public Label descriptionText = null!;
    public SceneObject ownerPanel = null!;
    public Label ownerText = null!;
    public Image ownerIcon = null!;
    public MissionProgressBar missionAttemptContainer = null!;

    private Action? selected;

    public void UpdateDisplay(GalaxyMapListData row, Action tapped)
    {
        selected = tapped;
        nameText.Text = row.Name;
        // A mission without attempts left is grey, or the player would fly there in vain.
        var isOver = row.Mission?.HasValidAttempts == false;
        if (isOver) (nameText.Color, divider.Color) = (Unknown, Unknown);
        else (nameText.Color, divider.Color) = row.IsSpecial ? (Special, SpecialLine) : (Usual, UsualLine);
        travelTimeText.Color = nameText.Color;
        icon.SetImageSprite(row.Icon, nativeSize: false);
        icon.Color = isOver ? Unknown : Color.White;
        var seconds = GalaxyManager.GetTravelTimeFromToStarSystem(
            ShipManager.Instance.PlayerShip?.NextStarSystemId ?? 0, row.StarSystemId);
        // Starbases don't fly, so there is no travel time.
        travelTime.Active = (isOver || seconds > 0) && !UserManager.stationLogin;
        travelTimeText.Text = isOver
            ? "Tomorrow".Translate()
            : SharedManager.ConvertTimeToString((int)Math.Max(0, seconds), TimeFormat.Single);
        descriptionText.Text = row.Description;
        descriptionText.Object.Active = row.isExpanded;
        ownerPanel.Active = row.Owner != null;
        if (row.Owner is { } owner) ShowOwner(owner.Name, owner.Badge);
        missionAttemptContainer.Object.Active = row.Mission != null;
        if (row.Mission is { } mission)
            missionAttemptContainer.SetProgress(mission.MaxAttemptsPerDay, mission.Attempts);
        // A name without facts moves to the middle of its row.
        facts.Active = travelTime.Active || row.Owner != null || row.Mission != null;
    }

    private void ShowOwner(string name, SpriteDesign? badge)
    {
        var isKnown = !string.IsNullOrWhiteSpace(name);
        (ownerText.Text, ownerText.Color) = isKnown ? (name, Known) : ("Unknown".Translate(), Unknown);
        ownerIcon.Object.Parent!.Active = isKnown && badge != null;
        ownerIcon.SetImageSprite(badge, nativeSize: false);
    }

    private void MissionSelected()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        selected?.Invoke();
    }
}
