using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The news, a page for each, and how far the player has read.</summary>
public sealed partial class WhatsNewMenuPanel : PagedMenuPanel
{
    private const string Seen = "LastSeenNewsIndex";

    public Template prefWhatsNewCell = null!;
    public SceneObject pageViewContent => pageView.ContentObject;
    public PageViewScript pageView = null!;

    /// <summary>The ids of the news, page by page.</summary>
    private readonly List<int> dicPageInfo = [];

    /// <summary>The next showing begins with the first page.</summary>
    [PerSession] public static partial bool resetIndex { get; set; }

    /// <summary>The newest that was read on this device; -1 before the first.</summary>
    public static int LastSeen => Preferences.Current.GetInt(Seen, -1);

    /// <param name="fromStart">Begins with the first page instead of what is new.</param>
    public static void Open(bool fromStart = false)
    {
        resetIndex = fromStart;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(WhatsNewMenuPanel));
    }

    public int CurrentNewsIndex
    {
        get;
        set
        {
            field = value;
            if (value <= LastSeen || value > GetHighestIndex()) return;
            Preferences.Current.SetInt(Seen, value);
            Preferences.Current.Save();
        }
    }

    public static void SetInfoItemsFromNewsDesigns()
    {
        infoItemsDictionary.Clear();
        var now = SharedManager.CurrentTime();
        foreach (var news in DesignTables.NewsDesigns.All.Where(news => news.FromDate < now && news.ExpiryDate > now))
        {
            infoItemsDictionary[news.NewsDesignId] = new QVInfoItem
            {
                InfoItemId = news.NewsDesignId, Title = news.Title.Translate(), SpriteId = news.SpriteId,
                Link = news.Link,
                Description = news.Description.Translate().Replace(@"\n", "\n", StringComparison.Ordinal)
                    .Replace(@"\ n", "\n", StringComparison.Ordinal),
            };
        }
    }

    /// <summary>News that the game brings itself; a login shows only the server's.</summary>
    public static void SetUpTempNewsItems()
    {
        (string Title, int SpriteId, string Text)[] news =
        [
            ("AI Books", 12650,
                "<size=16>Want to up your combat tactics, but can't quite wrap your head around AI programming?</size>\n\nWorry no more, with our new range of AI books! Just select them in your crew's AI menu, to quickly and easily access a wide variety of different combat options."),
            ("Stardust Memories", 12651,
                "<size=16>Holds overburdened by junk? Turn your troublesome trash back into the raw building blocks of matter; Stardust!</size>\n\nJust dump your unused items out into the void, and you'll recoup some of their value in the form of Stardust, which can be turned right back into new items."),
            ("Objectives", 12652,
                "<size=16>Stay busy with the new objectives system, which you can find in the ladder menu.</size>\n\nComplete daily and weekly personal challenges to earn rewards, and work together with your fellow captains to complete sprawling community objectives."),
            ("Roads Between the Stars", 12653,
                "<size=16>The galaxy is open: travel from star to star, explore them, and win them for your fleet.</size>\n\nEvery fortnight the series \"Star Roads\" brings another event to the map, with missions and rewards of its own."),
        ];
        for (var id = 0; id < news.Length; id++) infoItemsDictionary.TryAdd(id, new QVInfoItem
        {
            InfoItemId = id, Title = $"<i>{news[id].Title.Translate().Capitals()}</i>",
            Description = news[id].Text.Translate(), SpriteId = news[id].SpriteId, ShipLevelRequirement = 4,
        });
    }

    public override void SetTitleText() => titleText.Text = "What's New?".Translate();

    public override void ShowMenu()
    {
        animationMode = AnimationMode.Instant;
        base.ShowMenu();
        ToggleBackButton(MenuPanelController.IsChildMenuPanel(this));
        CreatePages();
        UpdateCurrentViewedPage();
        CheckAndUpdateButtonStates();
        pageView.onPageViewChangedDelegate = OnPageChanged;
        Run(ShowLastViewedPage());
    }

    public void ShowSpecificPage(int index, bool animate)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Turn(index, animate);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetTitleText();
    }

    private IEnumerator<Wait> ShowLastViewedPage()
    {
        // The pages get their places at the end of the frame.
        yield return Wait.EndOfFrame;
        Turn(CurrentItemIndex, animate: false);
    }

    private void CreatePages()
    {
        dicPageInfo.Clear();
        circleButtons.Clear();
        circleButtonsPanel!.DestroyChildren();
        pageViewContent.DestroyChildren();
        foreach (var (id, item) in infoItemsDictionary)
        {
            var circle = pageButtonTemplate!.Make<PageButton>(circleButtonsPanel);
            circle.pageIndex = dicPageInfo.Count;
            circle.ItemId = id;
            circle.clickAction = ShowSpecificPage;
            circleButtons.Add(circle.Object);
            dicPageInfo.Add(id);
            prefWhatsNewCell.Make<WhatsNewCell>(pageViewContent).Show(item);
        }
    }

    /// <summary>Begins with the newest page, or with the first if the player asked for all.</summary>
    private void UpdateCurrentViewedPage()
    {
        CurrentItemIndex = resetIndex ? 0 : Math.Max(0, dicPageInfo.Count - 1);
        CurrentNewsIndex = resetIndex ? GetLowestIndex() : NextUnread();
        resetIndex = false;
    }

    private int NextUnread() => dicPageInfo.Where(static id => id > LastSeen).DefaultIfEmpty(GetHighestIndex()).Min();

    private void Turn(int page, bool animate)
    {
        if (dicPageInfo.Count == 0) return;
        pageView.ScrollToPage(Math.Clamp(page, 0, dicPageInfo.Count - 1) + 1, animate, 0.15f);
    }

    private void OnPageChanged(int page)
    {
        CurrentItemIndex = page;
        CurrentNewsIndex = dicPageInfo[Math.Clamp(page, 0, dicPageInfo.Count - 1)];
        CheckAndUpdateButtonStates();
    }
}
