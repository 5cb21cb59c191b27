using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

public enum HeaderType { Static = 0, Sticky = 1 }

/// <summary>Marks the header of a section.</summary>
public sealed class ListHeader : Component;

/// <summary>Makes the headers of a list with sections.</summary>
public class ListHeaderControllerBase : Component
{
    public virtual void AddHeader(int index, int sectionIndex, string title, string? secondTitle, HeaderType type,
        Action<ListHeader, int> cellAction)
    { }

    public virtual void ClearHeaders() { }
}

/// <summary>A short list in sections: each has a header and a container for its rows.</summary>
public class SectionScrollPanelController<T> : BasicScrollPanelController<T>
{
    public ListHeaderControllerBase listHeaderController
    {
        get => field.OrNull() ?? Get<ListHeaderControllerBase>()!;
        set;
    } = null!;

    /// <summary>
    /// May carry a grid, a column or a row, whose settings <see cref="padding"/> and <see cref="space"/> replace.
    /// </summary>
    public Template sectionContainerTemplate = null!;

    public HeaderType headerType;

    [NotCopied]
    public List<SceneObject> sectionContainers { get; private set; } = [];

    public Edges padding;
    public Vector2 space;

    protected bool IsPaddingChanged => padding != default;

    protected virtual int NumberOfSections() => 0;
    protected virtual string HeaderTitleAtSectionIndex(int index) => "";
    protected virtual int SectionIndexForModel(T model) => 0;
    protected virtual void ExtraActionForEachHeader(ListHeader listHeader, int index) { }
    protected virtual Vector2 CellSize() => new(92, 132.5f);

    protected virtual SceneObject? AddExtraCellForSectionContainer(int index) =>
        index < sectionContainers.Count ? sectionContainers[index] : null;

    protected override void ReloadCells(List<T> updateElements)
    {
        ClearAllCells();
        listHeaderController.ClearHeaders();
        sectionContainers.Clear();
        for (var section = 0; section < NumberOfSections(); section++)
        {
            // A header has no index among the rows.
            listHeaderController.AddHeader(index: -1, section, HeaderTitleAtSectionIndex(section), secondTitle: null,
                headerType, ExtraActionForEachHeader);
            sectionContainers.Add(MakeContainer());
        }
        foreach (var row in updateElements)
            AddCell(row, checkFilters: false, shouldRecycle: true)
                ?.SetParent(sectionContainers[SectionIndexForModel(row)], keepPlace: false);
    }

    private SceneObject MakeContainer()
    {
        var container = sectionContainerTemplate.Make(contentContainer);
        if (container.Get<LayoutGroup>() is not { } group) return container;
        if (IsPaddingChanged) group.Padding = padding;
        if (group is Tiles grid)
        {
            grid.CellSize = CellSize();
            if (space != default) grid.Gap = space;
        }
        else if (group is Line line && space != default) line.Gap = space.X;
        return container;
    }
}
