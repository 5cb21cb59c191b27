/*
 * Builds sample pages of lists from a template, fills them with made-up rows and supplies the
 * cells and the filter that show them. Open makes the page and hands it to the scenario's own
 * Fill, which looks up controls by name or type and gives them ExampleEntry rows. The long list
 * and the grid go through ListView, while the sections have a panel of their own that sorts rows
 * by their number.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A page of lists, filled with things that a player knows.</summary>
public abstract class ListScenario(string template) : Scenario
{
    public override void Open(SceneObject canvas)
    {
        var page = Templates.Current.Get("Lists/" + template).Make(canvas);
        page.Fill();
        Fill(page);
    }

    protected virtual void Fill(SceneObject page) { }

    /// <summary>
    /// The name must match exactly, and the first match wins; First throws if the page has none.
    /// </summary>
    protected static T Part<T>(SceneObject page, string name)
        where T : class => page.GetAll<T>().First(c => (c as Component)!.Object.Name == name);

    /// <summary>
    /// Keeps the sheet's order, and the prefix is case-sensitive. Callers that index modulo the
    /// count need at least one match.
    /// </summary>
    internal static List<Sprite> Sheet(string name, string prefix) =>
        [.. Sprites.ReadSheet(Path.Combine(AppFiles.Folder(Path.Combine("content", "world", "sprites")), name + ".xml"))
            .Where(s => s.Name.StartsWith(prefix, StringComparison.Ordinal))];
}

public sealed record ExampleEntry(string Name, Sprite Picture, int Number);

public sealed class LongLists() : ListScenario("LongLists")
{
    private static readonly string[] Names =
    [
        "Ada", "Brann", "Ciro", "Dunya", "Eskil", "Fay", "Goro", "Hedda", "Ilan", "Juno", "Kwame", "Lotte"
    ];

    /// <summary>
    /// Both names come from the row's index, so a pair returns after 12 * 11 = 132 rows. Row 1
    /// takes names 7 and 1, "Hedda Brannsen", with number 1 + 13 % 40 = 14; numbers stay within 1
    /// to 40.
    /// </summary>
    protected override void Fill(SceneObject page)
    {
        var pictures = Sheet("items", "item.");
        // The two names go round in different steps, so that few people have the same.
        var crew = Enumerable.Range(0, 600).Select(i => new ExampleEntry(
            $"{Names[i * 7 % Names.Length]} {Names[i % 11]}sen", pictures[i % pictures.Count], 1 + i * 13 % 40));
        Part<ListView>(page, "crew").Show(crew.ToList());
        Part<InputField>(page, "search").Text = "ju";
    }
}

public sealed class LongGrid() : ListScenario("LongGrid")
{
    protected override void Fill(SceneObject page)
    {
        var pictures = Sheet("items", "item.");
        var items =
            Enumerable.Range(0, 5000).Select(i => new ExampleEntry("", pictures[i % pictures.Count], i + 1)).ToList();
        var grid = Part<ListView>(page, "items");
        grid.Show(items);
        grid.Get<ScrollArea>()!.VerticalPosition = 0.4f;
    }
}

public sealed class ListSections() : ListScenario("Sections")
{
    /// <summary>
    /// The number is the row's index from 0, which also decides its section: row 10 reads "Level 2"
    /// and goes to section 10 % 3 = 1, "Defence".
    /// </summary>
    protected override void Fill(SceneObject page)
    {
        var rooms = Sheet("rooms", "").Where(static s => s is { Width: 50, Height: 25 or 50 }).Take(30);
        page.GetBelow<ExampleRooms>()!
            .Show([.. rooms.Select(static (r, i) => new ExampleEntry($"Level {i % 9 + 1}", r, i))]);
    }
}

public sealed class ExampleCrewRow : EnhancedScrollCellController<ExampleEntry>
{
    public Image picture = null!;
    public Label nameText = null!;
    public Label rankText = null!;

    protected override void UpdateUI()
    {
        picture.Sprite = Row.Picture;
        nameText.Text = Row.Name;
        rankText.Text = Row.Number.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>Keeps the rows whose name holds what is typed.</summary>
public sealed class ExampleFilter : FilterControllerBase
{
    private string wanted = "";

    /// <summary>
    /// The text is stored before the delegate runs, because RunFilter reads it from the field.
    /// </summary>
    public void Search(string text)
    {
        wanted = text;
        FiltersChangedDelegate?.Invoke();
    }

    /// <summary>
    /// Ignores case and drops rows of any other type. "ju" keeps both "Juno" and "Junosen". FindAll
    /// builds a new list, so the given one stays whole.
    /// </summary>
    public override List<T> RunFilter<T>(List<T> items) =>
        items.FindAll(i => i is ExampleEntry entry && entry.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase));
}

public sealed class ExampleItemCell : GridScrollCellController<ExampleEntry>
{
    public Image picture = null!;
    public Label countText = null!;

    /// <summary>
    /// The grid's pool hands a cell out again for another row, so both picture and number must be
    /// set each time.
    /// </summary>
    protected override void ShowRow(ExampleEntry row, int index)
    {
        picture.Sprite = row.Picture;
        countText.Text = row.Number.ToString(CultureInfo.InvariantCulture);
    }
}

public sealed class ExampleRoomCell : SectionScrollCellController<ExampleEntry>
{
    public Image picture = null!;
    public Label nameText = null!;

    protected override void ShowRow(ExampleEntry row, int index)
    {
        picture.Sprite = row.Picture;
        nameText.Text = row.Name;
    }
}

public sealed class ExampleRooms : SectionScrollPanelController<ExampleEntry>
{
    private static readonly string[] Sections = ["Weapons", "Defence", "Production"];

    protected override int NumberOfSections() => Sections.Length;
    protected override string HeaderTitleAtSectionIndex(int index) => Sections[index];
    /// <summary>
    /// The result picks a section's container, so it must stay below NumberOfSections; the modulo
    /// ensures that for numbers from 0 up.
    /// </summary>
    protected override int SectionIndexForModel(ExampleEntry model) => model.Number % Sections.Length;
    protected override Vector2 CellSize() => new(64, 70);
}
