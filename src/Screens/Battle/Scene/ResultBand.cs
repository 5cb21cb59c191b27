using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// How something ended, and what it brought or cost: one band across the window, with a large word above it.
/// </summary>
public sealed class ResultBand : Component
{
    public const double EnterTime = 0.35;
    private const float LineHeight = 14;

    public static readonly Color Gold = Color.Of(255, 184, 48), Red = Color.Of(229, 72, 77),
        Steel = Color.Of(125, 156, 192);

    private readonly List<SpoilColumn> columns = [];
    [LivesWithOwner] private SpoilColumn? mineralColumn, gasColumn;
    private bool hasEntered, isMember;

    public Image emblem = null!;
    public BigTitle title = null!;
    public Label sentenceText = null!;
    public SceneObject band = null!;
    public List<Image> edges = [];
    public SceneObject spoils = null!;
    public SceneObject membersRow = null!;
    public Label membersText = null!;
    public Button victoryRewardsVIPJoinButton = null!;
    public SceneObject victoryRewardsVIPBlocker = null!;
    public Template column = null!;

    /// <summary>How high the band is with a sentence only, and with columns.</summary>
    public float sentenceHeight = 26;
    public float spoilsHeight = 126;

    /// <summary>The crew stands on the band, so it is there even without a word.</summary>
    public bool isStage;

    /// <summary>Each sentence on a line of its own.</summary>
    public void Say(params string[] sentences)
    {
        var said = Array.FindAll(sentences, static sentence => sentence.Length > 0);
        sentenceText.Text = string.Join('\n', said);
        if (said.Length > 0) band.Active = true;
        if (said.Length > 1)
        {
            sentenceText.Object.Height = said.Length * LineHeight;
            band.Height = sentenceHeight + (said.Length - 1) * LineHeight;
        }
    }

    public void Show(string word, string sprite, Color color, string sentence)
    {
        Prepare(word, sprite, color, sentence);
        Enter();
    }

    /// <summary>
    /// Fills in the word and the sentence. A caller that lets the band enter later hides it until then.
    /// </summary>
    public void Prepare(string word, string sprite, Color color, string sentence)
    {
        title.Show(word.Translate(), Color.Lerp(color, Color.White, 0.75f), color);
        emblem.SetImageSprite(SpriteDesign.ByKey(sprite));
        band.Active = isStage;
        band.Height = sentenceHeight;
        Say(sentence.Translate());
        foreach (var edge in edges) edge.Color = color;
    }

    public void Enter()
    {
        hasEntered = true;
        Motion.Count(band, start: 0, end: 1, EnterTime, size => band.DrawOffset.Scale = new(1, size))
            .With(Ease.QuadOut);
        Motion.Count(title, start: 1.6f, end: 1, EnterTime, size => title.Object.DrawOffset.Scale = new(size))
            .With(Ease.QuadIn);
    }

    /// <summary>Counts up what was won, one column after the other.</summary>
    public void ShowGains(VictoryRewards rewards)
    {
        // The record of a story's battle holds no attacking player. It is always the local player.
        isMember =
            (rewards.Battle.AttackingQvUser ?? UserManager.Instance.user)?.VipExpiryDate > rewards.Battle.BattleDate;
        var minerals = rewards.Minerals + rewards.MineralLeagueBonus;
        var gas = rewards.Gas + rewards.GasLeagueBonus;
        mineralColumn = Add("icon.mineral.large", "Minerals", minerals + Half(minerals), rewards.MineralLeagueBonus,
            rewards.OriginalMinerals, rewards.MineralCapacity);
        gasColumn = Add("icon.gas.large", "Gas", gas + Half(gas), rewards.GasLeagueBonus, rewards.OriginalGas,
            rewards.GasCapacity);
        Add("icon.xp.large", "XP", rewards.XpGains + rewards.XpVipBonus);
        Add("icon.trophy.large", "Trophies", rewards.Trophies);
        Add("icon.supply.large", "Supplies", rewards.Battle.AttackerWinSupplyResult);
        Add("icon.star.large", "Stars", rewards.Battle.IsStarBattle ? rewards.Battle.AttackerWinScoreResult : 0);
        Add("icon.medal.large", "Points", rewards.EngagementPoints);
        foreach (var item in SharedManager.ParseRewardStrings(rewards.MissionEvent?.RewardString ?? ""))
        {
            if (item.resourceType == CurrencyType.Item && Designs.Find<ItemDesign>(item.resourceId) is { } design)
                Column(design.ImageSprite?.EngineSprite, design.ItemDesignName, item.quantity + Half(item.quantity));
        }
        if (columns.Count == 1) columns[0].Enlarge();
        ShowMembersBonus();
        OfferMembership(isOffered: !isMember);
        Run(CountUp());

        int Half(int won) => isMember ? won / 2 : 0;
    }

    public void ShowLoss(string icon, string name, int lost, int stock, int capacity)
    {
        var taken = Math.Min(lost, stock);
        if (taken <= 0) return;
        band.Active = true;
        band.Height = spoilsHeight;
        column.Make<SpoilColumn>(spoils).ShowLoss(icon, name.Translate(), taken, stock, capacity);
    }

    /// <summary>Offers a membership, until its own panel reports that it has been bought.</summary>
    public void OfferMembership(bool isOffered)
    {
        victoryRewardsVIPJoinButton.Object.Active = isOffered;
        victoryRewardsVIPBlocker.Active = isOffered;
    }

    /// <summary>The server has credited it: what is in the stores now is what was won.</summary>
    public void Correct(QVShip ship)
    {
        mineralColumn?.Raise(ship.TotalMinerals);
        gasColumn?.Raise(ship.TotalGas);
        ShowMembersBonus();
    }

    /// <summary>Shows the full numbers at once; false when everything has already been counted.</summary>
    public bool FinishCounting()
    {
        var isCounting = !columns.TrueForAll(static each => each.IsFinished);
        foreach (var each in columns) each.Finish();
        return isCounting;
    }

    public void Clear()
    {
        hasEntered = false;
        columns.Clear();
        gasColumn = null;
        mineralColumn = null;
        spoils.DestroyChildren();
        membersRow.Active = false;
    }

    private void ShowMembersBonus()
    {
        List<QVResourceGroup> bonus = [Share(CurrencyType.Mineral, mineralColumn), Share(CurrencyType.Gas, gasColumn)];
        // Players in the first lessons haven't heard of memberships yet.
        membersRow.Active = bonus.Exists(static part => part.quantity > 0) && TutorialManager.TutorialCompleted;
        membersText.Text =
            (isMember ? "Members' bonus: {0}" : "Members would also get {0}").Filled(QVResourceGroup.Listed(bonus));
        membersText.Alpha = isMember ? 1 : 0.7f;

        QVResourceGroup Share(CurrencyType currency, SpoilColumn? shown) =>
            new(currency, shown?.MembersShare(isMember) ?? 0);
    }

    private SpoilColumn? Add(string icon, string name, int gained, int league = 0, int before = 0, int capacity = 0) =>
        Column(Sprites.Current.Find(icon), name.Translate(), gained, league, before, capacity);

    private SpoilColumn? Column(Sprite? icon, string name, int gained, int league = 0, int before = 0, int capacity = 0)
    {
        if (gained == 0) return null;
        band.Active = true;
        band.Height = spoilsHeight;
        var made = column.Make<SpoilColumn>(spoils);
        made.Prepare(icon, name, gained, league, before, capacity);
        columns.Add(made);
        return made;
    }

    private IEnumerator<Wait> CountUp()
    {
        yield return Wait.Until(() => hasEntered);
        yield return Wait.Seconds(EnterTime);
        foreach (var next in columns) yield return Wait.For(Run(next.Count()));
    }

    private void Join()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SubscriptionInfoPanel.Open(() => OfferMembership(isOffered: false));
    }
}
