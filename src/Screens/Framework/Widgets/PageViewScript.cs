using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// A sideways scroll area that comes to rest on whole pages: the cells of the grid that is its content.
/// </summary>
public sealed class PageViewScript : ScrollArea
{
    private float beginStartPosX;
    private int currentPageIndex;

    /// <summary>Called when another page is under the view, and after each move that the code asks for.</summary>
    [NotCopied] public Action<int>? onPageViewChangedDelegate { get; set; }
    /// <summary>Called when a move to a page begins.</summary>
    [NotCopied] public Action<int>? onPagePosStartChangeDelegate { get; set; }
    /// <summary>Called when a move to a page has ended, even one that no drag began.</summary>
    [NotCopied] public Action? OnEndDragDelegate { get; set; }

    public PageViewScript()
    {
        Horizontal = true;
        Vertical = false;
    }

    private Tiles gridLayout => ContentObject.Get<Tiles>()!;
    private float PageLength => gridLayout.CellSize.X + gridLayout.Gap.X;
    private float X => ContentObject.AnchoredPosition.X;

    /// <summary>The wheel would leave it between two pages.</summary>
    public override bool Takes(PointerKind kind) => kind != PointerKind.Scroll && base.Takes(kind);

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        switch (kind)
        {
            case PointerKind.BeginDrag:
                beginStartPosX = X;
                break;
            case PointerKind.Drag:
                var page = ComputeCurrentPageIndex();
                if (page == currentPageIndex) break;
                currentPageIndex = page;
                OnPageViewChanged(page);
                break;
            case PointerKind.EndDrag:
                currentPageIndex = ComputeCurrentPageIndex();
                OnPagePosStartChange(currentPageIndex);
                MoveToPage(0.15);
                break;
        }
    }

    /// <summary>A third of a page is enough to turn it, in either direction.</summary>
    public int ComputeCurrentPageIndex()
    {
        var third = gridLayout.CellSize.X / 3;
        var page = (int)MathF.Abs(MathF.Truncate(X / PageLength));
        var turnsAt = page * PageLength + (X <= beginStartPosX ? third : gridLayout.CellSize.X - third);
        if (-X > turnsAt) page++;
        return Math.Clamp(page, 0, Math.Max(0, ContentObject.Children.Count - 1));
    }

    public int ComputeCurrentPageNumber() => ComputeCurrentPageIndex() + 1;

    /// <summary>Pages count from 1 here.</summary>
    public void ScrollToPage(int page, bool animate, float duration)
    {
        currentPageIndex = page - 1;
        OnPagePosStartChange(currentPageIndex);
        if (animate) MoveToPage(duration);
        else
        {
            StopMovement();
            ContentObject.AnchoredPosition = PagePlace;
            OnEndDragDelegate?.Invoke();
        }
        OnPageViewChanged(currentPageIndex);
    }

    public void OnPageViewChanged(int page) => onPageViewChangedDelegate?.Invoke(page);
    public void OnPagePosStartChange(int page) => onPagePosStartChangeDelegate?.Invoke(page);

    private Vector2 PagePlace => new(-PageLength * currentPageIndex, ContentObject.AnchoredPosition.Y);

    private void MoveToPage(double seconds)
    {
        StopMovement();
        ContentObject.MoveAnchoredTo(PagePlace, seconds).With(Ease.QuadOut).Then(() =>
        {
            OnEndDragDelegate?.Invoke();
            StopMovement();
        });
    }
}

/// <summary>Leads to a page, or shows that it is open.</summary>
public sealed class PageButton : Component
{
    public int pageIndex = -1;
    public int ItemId;

    /// <summary>Called with the page, and whether the move to it is animated.</summary>
    [NotCopied]
    public Action<int, bool>? clickAction;

    public void PageClicked() => clickAction?.Invoke(pageIndex, true);
}
