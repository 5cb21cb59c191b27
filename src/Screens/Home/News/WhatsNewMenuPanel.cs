/*
 * Turns the news that is valid now into pages, each with a circle button, and stores the highest
 * id reached in the preferences. SetInfoItemsFromNewsDesigns fills the shared dictionary that
 * ShowMenu reads, so it has to run before the panel is shown. ShowMenu builds the pages, picks the
 * starting one and scrolls there at the end of the frame. Later page changes come back through
 * OnPageChanged, which looks up the id in dicPageInfo by page number.
 */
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

    /// <summary>Next time, the panel opens at its first page.</summary>
    [PerSession] public static partial bool resetIndex { get; set; }

    /// <summary>The newest that was read on this device; -1 before the first.</summary>
    public static int LastSeen => Preferences.Current.GetInt(Seen, -1);

    /// <param name="fromStart">Begins with the first page instead of what is new.</param>
    public static void Open(bool fromStart = false)
    {
        // Has to be set before the panel opens, because UpdateCurrentViewedPage reads it once and
        // clears it.
        resetIndex = fromStart;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(WhatsNewMenuPanel));
    }

    public int CurrentNewsIndex
    {
        get;
        set
        {
            field = value;
            // The stored mark only moves forward: with 8 stored, going back to item 5 changes the
            // property but not the preference.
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
            // The texts may hold a backslash and an "n" as two characters, even with a space
            // between them. Both forms become real line breaks.
            infoItemsDictionary[news.NewsDesignId] = new QVInfoItem
            {
                InfoItemId = news.NewsDesignId, Title = news.Title.Translate(), SpriteId = news.SpriteId,
                Link = news.Link,
                Description = news.Description.Translate().Replace(@"\n", "\n", StringComparison.Ordinal)
                    .Replace(@"\ n", "\n", StringComparison.Ordinal),
            };
        }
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
            // Taken before the id is added, so the count is this page's zero-based place: the
            // first circle gets 0.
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

    /// <summary>
    /// The lowest unread id: with pages 3, 5 and 8 and 4 as last seen, it is 5. When all are read,
    /// GetHighestIndex() stands in.
    /// </summary>
    private int NextUnread() => dicPageInfo.Where(static id => id > LastSeen).DefaultIfEmpty(GetHighestIndex()).Min();

    private void Turn(int page, bool animate)
    {
        // Without pages the upper limit below would be -1, and Math.Clamp throws when it is less
        // than the lower one.
        if (dicPageInfo.Count == 0) return;
        // Pages count from 0 here but from 1 in ScrollToPage: of three pages, a request for 5 is
        // clamped to 2 and sent as 3.
        pageView.ScrollToPage(Math.Clamp(page, 0, dicPageInfo.Count - 1) + 1, animate, 0.15f);
    }

    private void OnPageChanged(int page)
    {
        CurrentItemIndex = page;
        CurrentNewsIndex = dicPageInfo[Math.Clamp(page, 0, dicPageInfo.Count - 1)];
        CheckAndUpdateButtonStates();
    }
}
