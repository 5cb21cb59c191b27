/*
 * Lets officers change the fleet's record and its announcement. OpenEditAlliance copies the record
 * into before and edited, and the controls change only edited or their own fields. ConfirmEdit
 * reads the fields, fetches the newest record, merges the changes through PutChangesInto and sends
 * the result. EditCompleted then hands the accepted record to AllianceManager and returns to the
 * main page. The announcement takes a path of its own, from OpenAnnouncementEditPanel to
 * ConfirmAnnouncementEdit.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a fleet says of itself, and to its members.</summary>
public sealed partial class AllianceMenuPanel
{
    private static readonly Color Unsaid = new(0.5f, 0.5f, 0.5f);
    /// <summary>
    /// Paired with editTitles by position, so both must have the same order. Zip stops at the
    /// shorter of the two.
    /// </summary>
    private static readonly string[] EditTitles =
        ["Badge", "Name", "Type", "Min Trophy", "Min Score For Reward", "Description"];

    public SceneObject editPanel = null!;
    public Label[] editTitles = null!;
    public Image editBadge = null!;
    public Button badgeButton = null!;
    public Label editNameText = null!;
    public Label editTypeText = null!;
    public InputField minTrophyField = null!;
    public InputField minScoreField = null!;
    public InputField descriptionField = null!;
    public SceneObject badgesPanel = null!;
    public SceneObject badgesList = null!;
    public Template badgeTemplate = null!;
    public Button announcementPanel = null!;
    public Label announcementText = null!;
    public SceneObject announcementEditIcon = null!;
    public SceneObject announcementEditPanel = null!;
    public InputField announcementField = null!;
    public Toggle notifyToggle = null!;

    /// <summary>
    /// Copies of the fleet's record, so that a change that is cancelled or refused was never in it. The first stays as
    /// it was when the editing began.
    /// </summary>
    private QVAlliance before = new(), edited = new();

    /// <summary>
    /// Derived from the pages themselves, so there is no separate flag to keep in step.
    /// </summary>
    private bool IsWriting => editPanel.Active || badgesPanel.Active || announcementEditPanel.Active;

    public void OpenEditAlliance()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Own is not { } fleet) return;
        // Writing the record out and reading it back gives objects of their own. Two are needed,
        // because PutChangesInto finds the changes by comparing them.
        before = QVObject.Deserialize<QVAlliance>(fleet.Serialize());
        edited = QVObject.Deserialize<QVAlliance>(fleet.Serialize());
        // The text field has a single line. Without this a description with several would count as changed.
        var description = fleet.AllianceDescription.ReplaceLineEndings(" ").Trim();
        // Both copies get the same flattened text: "Hi", a line break and "all" become "Hi all".
        // If the player leaves it alone, the two stay equal and the server's text keeps its line
        // breaks.
        before.AllianceDescription = description;
        edited.AllianceDescription = description;
        ShowPage(editPanel, "Edit");
        foreach (var (label, title) in editTitles.Zip(EditTitles)) label.Text = title.Translate().WithColon();
        editNameText.Text = edited.AllianceName;
        minTrophyField.Text = edited.MinTrophyRequired.ToString(CultureInfo.InvariantCulture);
        minScoreField.Text = edited.MinScoreContribution.ToString(CultureInfo.InvariantCulture);
        descriptionField.Text = edited.AllianceDescription;
        // Must follow the filling of the fields, because it puts the old minimum score back for
        // those who may not change it.
        ShowEdited();
    }

    public void OpenBadgeSelectionsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        BadgeItem.List(badgesList, badgeTemplate, ChangeBadge);
        ShowPage(badgesPanel, "Badge");
    }

    public void ChangeBadge(SpriteDesign sprite)
    {
        edited.AllianceSpriteId = sprite.SpriteId;
        // Returns without refilling the text fields, so numbers and a description typed before
        // choosing the badge are kept.
        ShowPage(editPanel, "Edit");
        ShowEdited();
    }

    public void ChangeAllianceType()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        edited.RequiresApproval = !edited.RequiresApproval;
        ShowEdited();
    }

    public void ConfirmEdit()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Both numbers must be readable before anything is copied into edited.
        if (!Read(minTrophyField, out var trophies) || !Read(minScoreField, out var score))
        {
            AlertController.ShowAlert("Oops".Translate(), "Please type whole numbers.".Translate(), isError: true);
            return;
        }
        edited.MinTrophyRequired = trophies;
        edited.MinScoreContribution = score;
        edited.AllianceDescription = descriptionField.Text.Trim();
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // Fetched just before saving, since the copy from the start of the editing may be out of
        // date by now.
        AllianceManager.Instance.GetAlliance(edited.AllianceId, (error, newest) =>
        {
            if (newest == null)
            {
                EditCompleted(error);
                return;
            }
            PutChangesInto(newest);
            // Remembered before sending, because the answer may lower the value in this same
            // object. If 500 was wanted and 300 comes back, the player is told of 300.
            var wanted = newest.MinScoreContribution;
            AllianceManager.Instance.UpdateAlliance(newest, refusal =>
            {
                // EditCompleted passes on edited, so it must be the accepted record by then. After
                // a refusal it keeps the player's values, and the edit page stays open for another
                // try.
                if (refusal == null) edited = newest;
                EditCompleted(refusal);
                // No member could win that many stars, so the server has accepted fewer.
                if (newest.MinScoreContribution < wanted)
                    AlertController.ShowAlert("Maximum Reached".Translate(),
                        "Min Score For Reward".Translate().WithValue(Number(newest.MinScoreContribution)));
            });
        });

        // Accepts digits only. An empty field, a sign, a space, a separator or a number above
        // 2147483647 makes it return false; 0 is accepted.
        static bool Read(InputField field, out int number) =>
            int.TryParse(field.Text, NumberStyles.None, CultureInfo.InvariantCulture, out number);
    }

    /// <summary>
    /// A null error means success. The wait panel is hidden first, so that it is gone in both
    /// outcomes.
    /// </summary>
    public void EditCompleted(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        // Handed over before the main page is shown, so that the manager already holds the new
        // record at that point.
        AllianceManager.Instance.TakeFleet(edited);
        ShowMainPanel(playClickSound: false);
    }

    public void OpenAnnouncementEditPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowPage(announcementEditPanel, "Announcement");
        announcementField.Text = QvAlliance?.LatestAllianceAnnouncement?.MessageString ?? "";
        announcementField.Focus();
    }

    public void ConfirmAnnouncementEdit()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        MessageManager.Instance.sendAllianceAnnouncementMessage(announcementField.Text.Trim(), Self.AllianceId,
            notifyToggle.IsOn, refusal =>
            {
                AlertController.HideWaitPanel();
                // A refused announcement stays open, so that the player can correct it.
                if (refusal == null) ShowMainPanel(playClickSound: false);
            });
    }

    /// <summary>
    /// Puts the player's changes into the newest record: another officer may have changed other things in the meantime.
    /// </summary>
    private void PutChangesInto(QVAlliance newest)
    {
        // The server gives a fleet's place only in lists of fleets.
        newest.Ranking = edited.Ranking;
        // The name is not among the merged values: the edit page only displays it.
        newest.AllianceSpriteId = Newer(static fleet => fleet.AllianceSpriteId);
        newest.RequiresApproval = Newer(static fleet => fleet.RequiresApproval);
        newest.MinTrophyRequired = Newer(static fleet => fleet.MinTrophyRequired);
        newest.MinScoreContribution = Newer(static fleet => fleet.MinScoreContribution);
        newest.AllianceDescription = Newer(static fleet => fleet.AllianceDescription);

        // Takes the player's value only where it differs from the start. If the minimum was 100,
        // was left at 100 and is now 250 on the server, 250 stays; had the player typed 300, 300
        // would win.
        T Newer<T>(Func<QVAlliance, T> of) => Equals(of(before), of(edited)) ? of(newest) : of(edited);
    }

    private void ShowEdited()
    {
        editBadge.SetImageSprite(Designs.Find<SpriteDesign>(edited.AllianceSpriteId));
        editTypeText.Text = (edited.RequiresApproval ? "Private" : "Public").Translate();
        // For anyone but the fleet admiral the field holds the value from before, so ConfirmEdit
        // finds no change and PutChangesInto keeps the server's score.
        minScoreField.Interactable = Self.AllianceMembership == AllianceMembership.FleetAdmiral;
        // The server takes a new score only from the fleet admiral. Other officers would see a value that isn't kept.
        if (!minScoreField.Interactable)
            minScoreField.Text = before.MinScoreContribution.ToString(CultureInfo.InvariantCulture);
        badgeButton.Object.Active = Self.AlliancePermissions.canEditAlliance;
    }

    /// <summary>Admirals are asked to say something if nothing has been said yet.</summary>
    private void ShowAnnouncement(QVAlliance fleet)
    {
        // Empty for another fleet, for a missing announcement and for one of spaces only. The
        // lines below treat these alike, as nothing said.
        var text = IsOwn ? fleet.LatestAllianceAnnouncement?.MessageString.Trim() ?? "" : "";
        // With nothing said, only admirals see the panel, as an invitation to write; for other
        // members it is hidden.
        announcementPanel.Object.Active = IsOwn && (text.Length > 0 || IsAdmiral);
        announcementPanel.Interactable = IsAdmiral;
        announcementEditIcon.Active = IsAdmiral;
        announcementText.Text = text.Length > 0
            ? "Announcement".Translate().WithValue("aqua", text)
            : "+ " + "Make an announcement".Translate();
        announcementText.Color = text.Length > 0 ? Color.White : Unsaid;
        announcementText.Align = text.Length > 0 ? Alignment.MiddleLeft : Alignment.MiddleCenter;
    }
}
