/*
 * Fills one ship's card in the war panel and handles choosing and attacking that ship.
 * EngagementPanel.Fill makes the card and calls InitializeMember, which has to come first because
 * the other methods read the panel and the member it stores. UpdateStatus decides whether the card
 * can be pressed, Select swaps the picture for the button, and AttackMember starts a battle, opens
 * an inspection or explains what is in the way. The chosen card is shared through
 * lastSelectedMember, and its member's id through the panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A ship of a fleet war: its captain, its hull, and what it has left. When it is chosen, the button to attack takes
/// the place of its picture.
/// </summary>
public sealed partial class EngagementMember : Component
{
    private const float Pale = 0.4f;

    /// <summary>
    /// Fill destroys and remakes the cards, so this can still refer to one that is gone. Select
    /// therefore passes it through OrNull before using it.
    /// </summary>
    [PerSession] private static partial EngagementMember? lastSelectedMember { get; set; }

    private static readonly Color Fighting = Color.Of(255, 184, 48);

    public Button card = null!;
    public Image miniShipImage = null!;
    public Face face = null!;
    public Button attackButton = null!;
    public Label attackButtonText = null!;
    public Label memberNameText = null!;
    public Label memberHPText = null!;
    public Label memberAttacksText = null!;
    public Label memberLivesText = null!;
    public Label memberPointsText = null!;
    public Image statusIcon = null!;
    public Image statusPanel = null!;
    public Label statusText = null!;

    private EngagementPanel panel = null!;

    [NotCopied] public EngagementGroupUser engagementGroupUser { get; private set; } = null!;

    /// <summary>
    /// Read anew each time, because the panel replaces its engagement when news arrives. It is null
    /// for a player who hasn't joined.
    /// </summary>
    private EngagementGroupUser? Self => panel.engagement.PlayerEngagementGroupUser;

    public void InitializeMember(EngagementPanel war, EngagementGroupUser member, bool isEnemy)
    {
        panel = war;
        engagementGroupUser = member;
        memberNameText.Color =
            member.UserId == CurrentPlayer.Instance.Id ? Color.Of(255, 235, 4) : isEnemy ? Markup.Red : Color.White;
        memberHPText.Text = member.Hp.ToString("0.#", LocalizationStringExtension.NumberCulture);
        memberAttacksText.Text = $"{member.AttacksLeft}/{member.MaxAttacks}";
        memberLivesText.Text = $"{member.LivesLeft}/{member.MaxLives}";
        memberPointsText.Text = $"{member.ClientScore}";
        miniShipImage.SetImageSprite(member.ShipDesign?.MiniShipSprite, nativeSize: false);
        face.Object.Active = member.User != null;
        if (member.User is { } captain) face.Show(captain);
        UpdateStatus();
        // This brings the choice back after the lists were refilled. It must follow UpdateStatus,
        // which sets the status panel tested here: a ship in battle or eliminated isn't chosen
        // again, though its id stays in the panel for the next refill.
        if (war.ChosenGroupUserId == member.EngagementGroupUserId && !statusPanel.Object.Active) Select();
    }

    public void UpdateStatus()
    {
        // The outcome of a war waits for its last fights. A battle that wasn't reported by then doesn't go on any more.
        var isFighting = panel.engagement.OutcomeType == OutcomeType.Waiting
            && engagementGroupUser.EngagementGroupUserState == EngagementGroupUserState.InBattle;
        // Being gone outranks fighting in the text, colour and icon below, so a ship with 0 lives
        // that is still marked as in battle reads "Eliminated".
        var isGone = engagementGroupUser.EngagementGroupUserState == EngagementGroupUserState.Eliminated
            || engagementGroupUser.LivesLeft < 1;
        var isBusy = isFighting || isGone;
        statusIcon.Object.Active = isBusy;
        statusPanel.Object.Active = isBusy;
        (statusText.Text, statusText.Color) =
            isGone ? ("Eliminated".Translate(), Markup.Red) : ("In Battle".Translate(), Fighting);
        statusIcon.SetImageSprite(SpriteDesign.ByKey(isGone ? "Icon_Eliminate" : "Icon_InvadeCoolDown"),
            nativeSize: false);
        miniShipImage.Color = Color.White with { A = isBusy ? Pale : 1 };
        card.Interactable = !isBusy;
        // The first matching arm wins: a guard takes its ship design's name, others their own name
        // if it isn't empty. The text is set afresh here, so the support suffix added below
        // doesn't pile up over repeated calls.
        memberNameText.Text = engagementGroupUser switch
        {
            { UserType: UserType.Mission, ShipDesign: { } guard } => guard.ShipDesignName,
            { EngagementGroupUserName: { Length: > 0 } name } => Markup.Plain(name),
            _ => "Captain".Translate(),
        };
        // Attackers need to know of the building that supports this ship. Otherwise they would see it
        // only in the battle.
        if (!isBusy && panel.engagement.SupportOf(engagementGroupUser) is { } support)
            memberNameText.Text += $" <color=yellow>+ {support.RoomName}</color>";
    }

    private void SelectMember()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Select();
    }

    private void Select()
    {
        panel.ChosenGroupUserId = engagementGroupUser.EngagementGroupUserId;
        // The old card is released before this one is shown. If both are the same card, the
        // reverse order would leave its button hidden.
        lastSelectedMember.OrNull()?.Choose(isChosen: false);
        lastSelectedMember = this;
        Choose(isChosen: true);
        // An attack needs time on the clock, a player who has joined and has no obstacle, and a
        // target from the other group. Otherwise the button offers an inspection.
        var canAttack = panel.engagement.DurationRemaining > 0 && Self is { AttackObstacle: null } self
            && self.EngagementGroupId != engagementGroupUser.EngagementGroupId;
        // The second line says what a victory is worth.
        attackButtonText.Text =
            $"{(canAttack ? "Attack" : "Inspect").Translate().Capitals()}\n{engagementGroupUser.PowerScore}";
        // On the player's own card the button is shown but can't be pressed.
        attackButton.Interactable = engagementGroupUser != Self;
    }

    private void ShowHPInfo() => WarFacts.ExplainHull();
    private void ShowAttacksInfo() => WarFacts.ExplainAttacks();
    private void ShowLivesInfo() => WarFacts.ExplainLives();
    private void ShowPowerScoreInfo() => WarFacts.ExplainPower();

    private void Choose(bool isChosen)
    {
        attackButton.Object.Active = isChosen;
        miniShipImage.Object.Active = !isChosen;
    }

    private void AttackMember()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var isMate = Self?.EngagementGroupId == engagementGroupUser.EngagementGroupId;
        // The null test is needed beside isMate: without a Self the comparison above gives false,
        // and Self.AttackObstacle below would fail.
        if (Self == null || isMate || panel.engagement.DurationRemaining <= 0)
        {
            MatchStart.InspectFromMap(engagementGroupUser.UserId, panel.engagement);
            return;
        }
        // The button says "Inspect" then, but pressing it says why there is no attack.
        if (Self.AttackObstacle is { } reason)
        {
            AlertController.ShowAlert((Self.AttacksLeft < 1 ? "Attacks Exhausted" : "Eliminated").Translate(),
                reason.Translate());
            return;
        }
        ShipReadiness.GoArmed(() =>
        {
            // Switched off inside the callback, so the button stays usable if GoArmed doesn't get
            // as far as running it.
            attackButton.Interactable = false;
            MatchStart.Engagement(panel.engagement, engagementGroupUser);
        });
    }
}
