using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Puts each section's header above its rows, in the scroll area of its object.</summary>
public sealed class SectionHeaders : ListHeaderControllerBase
{
    private readonly List<SceneObject> headers = [];

    /// <summary>
    /// Carries a <see cref="ListHeader"/>; its first label shows the title, its second the second title.
    /// </summary>
    public Template headerTemplate = null!;

    public override void AddHeader(int index, int sectionIndex, string title, string? secondTitle, HeaderType type,
        Action<ListHeader, int> cellAction)
    {
        var header = headerTemplate.Make<ListHeader>(Get<ScrollArea>()!.ContentObject);
        headers.Add(header.Object);
        var labels = header.Object.GetAll<Label>();
        labels[0].Text = title;
        if (labels.Count > 1) labels[1].Text = secondTitle ?? "";
        cellAction(header, sectionIndex);
    }

    public override void ClearHeaders()
    {
        foreach (var header in headers) header.Destroy();
        headers.Clear();
    }
}
