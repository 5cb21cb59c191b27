using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The box on the dropship: free once a day. What is in it jumps out, one after another.</summary>
public sealed class DailyRewardBoxBehavior : Component
{
    private const double Pause = 0.5, JumpTime = 1, AmountStayTime = 6, LeaveAfter = 5;

    /// <summary>The part of the closed box's picture that is its lid, in pixels from the top.</summary>
    private const int LidHeight = 8;

    public SceneObject lid = null!;
    public Template itemPrefab = null!;

    private readonly List<SceneObject> jumped = [];
    private bool clicked;
    private bool isRevealing;

    private static LiveOps Today => SettingsManager.Instance.liveOps;
    private static QVUser User => UserManager.Instance.user;

    public void BoxClicked()
    {
        if (clicked) return;
        clicked = true;
        SoundManager.Instance.PlaySound("Click.ogg");
        var hasSpace = ShipManager.Instance.PlayerShip?.CheckRewardSpace(Today.DailyItemRewards) ?? true;
        if (hasSpace)
        {
            Collect();
            return;
        }
        var question = "You don't have enough storage to collect all rewards. You will lose some of the rewards permanently. Are you sure you want to continue?".Translate();
        AlertController.ShowOptionPanel("Not enough storage".Translate(),
            $"{question}\n({"Any Subscription rewards will still be sent to your Inbox".Translate()})", Collect,
            () => clicked = false, countdownTime: 3);
    }

    public void Collect()
    {
        isRevealing = true;
        UserManager.Instance.CollectDailyReward(DailyRewardStatus.Box, Today.DailyRewardArgument, CollectCompleted);
        SoundManager.Instance.PlaySound("vorazir.ogg");
        RemoveLid();
        lid.MoveLocalTo(lid.LocalPosition + new Vector3(0, Object.Height * 4, 0), Pause);
        lid.Get<Image>()!.FadeTo(0, Pause, delay: 2).Then(() => lid.Active = false);
        Run(Reveal());
        User.ServerDailyRewardStatus = User.DailyRewardStatus | (int)DailyRewardStatus.Box;
        if (Today.DailyRewardType == DailyRewardType.Vorazir)
        {
            UserManager.Vorazir += Today.DailyRewardArgument;
            AnalyticsHelper.LogEvent("vorazir_gained", ("event_type", "Daily Rewards"),
                ("amount", Today.DailyRewardArgument.ToString(CultureInfo.InvariantCulture)));
        }
        // The next day's dropships come at midnight, and are announced a minute later.
        NotificationController.SendNotification("New Dropships Arrived".Translate(),
            "New merchant dropships have now arrived for the day!".Translate(),
            Clock.Current.Utc.Date.AddDays(1).AddMinutes(1) - Clock.Current.ServerOffset,
            NotificationType.Dropship, identifier: 0);
    }

    protected override void OnStart()
    {
        ShowBox(isOpen: false);
        Object.GetOrAdd<PointerEvents>().AddEventTrigger(PointerKind.Click, _ => BoxClicked());
    }

    /// <summary>Keeps the box open once it was taken today, and closes it when a new day has begun.</summary>
    protected override void OnFrame()
    {
        var isOpen = User.UserHasDailyRewardStatus(DailyRewardStatus.Box);
        if (isOpen == clicked) return;
        // It was tapped, but the player is still being asked, or the reward is on its way.
        if (!isOpen && (AlertController.IsAnyAlertOpen || isRevealing)) return;
        clicked = isOpen;
        ShowBox(isOpen);
    }

    private void ShowBox(bool isOpen) =>
        Object.SetImageSprite(SpriteManager.GetSpriteByKey(isOpen ? "DropshipBoxOpen" : "DropshipBoxLid"));

    /// <summary>Opens the box. The upper part of the closed one becomes a thing of its own.</summary>
    private void RemoveLid()
    {
        if (Get<Image>()!.Sprite is { } whole)
            lid.SetImageSprite(new Sprite
            {
                Texture = whole.Texture, Name = whole.Name, X = whole.X, Y = whole.Y, Width = whole.Width,
                Height = LidHeight
            });
        lid.Active = true;
        lid.LocalPosition = new(0, (Object.Height - LidHeight) / 2, 0);
        lid.Get<Image>()!.Color = Color.White;
        ShowBox(isOpen: true);
    }

    private static void CollectCompleted(CollectDailyRewardResponse response)
    {
        if (response.hasError) AlertController.ShowReloadAlert(response.Message);
        else GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    private IEnumerator<Wait> Reveal()
    {
        // The days are counted now, since the server's answer brings a new date.
        var days = User.IsVIP
            ? Math.Min(DailyItems.MaxScratchCards,
                (int)(SharedManager.CurrentTime() - User.LastVipClaimDate).TotalDays)
            : 0;
        try
        {
            yield return Wait.Seconds(Pause);
            Jump(Today.DailyRewardType switch
            {
                DailyRewardType.Mineral => SpriteManager.GetSpriteByKey("iconMineral"),
                DailyRewardType.Gas => SpriteManager.GetSpriteByKey("iconFuel"),
                DailyRewardType.Item => Designs.Find<ItemDesign>(Today.DailyRewardArgument)?.ImageSprite,
                DailyRewardType.Crew =>
                    Designs.Find<CharacterDesign>(Today.DailyRewardArgument)?.PrimaryCharacterPart?.StandardSprite,
                _ => SpriteManager.GetSpriteByKey("iconCash"),
            }, Today.DailyRewardType is DailyRewardType.Item or DailyRewardType.Crew ? 1 : Today.DailyRewardArgument);
            yield return Wait.Seconds(Pause);
            if (days > 0) Jump(ItemManager.GetItemDesignByID(DailyItems.ScratchCard)?.ImageSprite, days);
            yield return Wait.Seconds(Pause);
            foreach (var (design, quantity) in DailyItems.Of(Today))
            {
                Jump(design.ImageSprite, quantity);
                yield return Wait.Seconds(Pause);
            }
            yield return Wait.Seconds(LeaveAfter);
        }
        finally
        {
            // The first one goes by itself.
            foreach (var thing in jumped.Skip(1)) thing.ScaleTo(Vector3.Zero, Pause).Then(thing.Destroy);
            jumped.Clear();
            isRevealing = false;
        }
    }

    /// <summary>
    /// Lets a reward jump out of the box. They come to rest above it in
    /// pairs: four can be seen, higher ones lie behind the counters.
    /// </summary>
    private void Jump(SpriteDesign? sprite, int quantity)
    {
        var (row, column) = Math.DivRem(jumped.Count, 2);
        var thing = itemPrefab.Make(Object);
        thing.GetBelow<Image>()!.SetImageSprite(sprite);
        thing.GetBelow<Label>()!.Text = quantity.ToString(CultureInfo.InvariantCulture);
        thing.MoveAnchoredTo(new Vector2(8 + 44 * column, 26 + 20 * row), JumpTime);
        // The day's amount comes first: the box has just sounded for it. It also fades earlier than the others.
        if (jumped.Count > 0) SoundManager.Instance.PlaySound("vorazir.ogg");
        else thing.GetOrAdd<OpacityGroup>().FadeTo(0, Pause, AmountStayTime).Then(thing.Destroy);
        jumped.Add(thing);
    }
}
