using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A menu panel with pages and a dot for each of them.</summary>
public abstract partial class PagedMenuPanel : MenuPanel
{
    public SceneObject? circleButtonsPanel;
    public List<SceneObject> circleButtons = [];
    public Template? pageButtonTemplate;

    protected SpriteDesign? activeCircleSprite { get; private set; }
    protected SpriteDesign? inactiveCircleSprite { get; private set; }

    /// <summary>The pages, in the order they came. All paged panels share them.</summary>
    [PerSession(From = nameof(NoItems))]
    public static partial OrderedDictionary<int, QVInfoItem> infoItemsDictionary { get; }

    /// <summary>The furthest page that the player has reached; -1 before the first.</summary>
    public int lastSeenItemIndex { get; set; } = -1;

    public virtual int CurrentItemIndex
    {
        get;
        set
        {
            field = value;
            if (lastSeenItemIndex < value && value <= GetHighestIndex()) lastSeenItemIndex = value;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        activeCircleSprite = SpriteDesign.ByKey("CircleFull_8x8");
        inactiveCircleSprite = SpriteDesign.ByKey("CircleEmpty_8x8");
    }

    /// <summary>-1 without pages, as is the highest index.</summary>
    public int GetLowestIndex() => infoItemsDictionary.Keys.DefaultIfEmpty(-1).Min();

    public int GetHighestIndex() => infoItemsDictionary.Keys.DefaultIfEmpty(-1).Max();

    public virtual void CheckAndUpdateButtonStates()
    {
        foreach (var circle in circleButtons)
        {
            circle.SetImageSprite(
                circle.Get<PageButton>()?.pageIndex == CurrentItemIndex ? activeCircleSprite : inactiveCircleSprite);
        }
    }

    public abstract void SetTitleText();

    private static OrderedDictionary<int, QVInfoItem> NoItems() => [];
}
