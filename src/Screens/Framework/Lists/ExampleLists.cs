/*
 * Shows three ways to fill a list. The plain one makes a cell for each row at the start, while the
 * other two derive from EnhancedScrollPanelController and have cells just for the rows in view.
 * Both of those are their own data source: OnCreated sets dataSource, OnStart gathers the rows and
 * then asks for a reload, and GetData hands them over. Their cells copy the current Row into a
 * label in UpdateUI, so a recycled cell shows its new row.
 */
using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Screens;

public sealed class NormalData
{
    public string title { get; set; } = "";
}

public sealed class NormalCellController : Component
{
    public Label titleText = null!;

    public void SetData(NormalData data) => titleText.Text = data.title;
}

/// <summary>The plainest list: a copy of the cell for each row.</summary>
public sealed class NormalScrollController : Component
{
    public SceneObject container = null!;
    public Template cellPref = null!;

    protected override void OnStart()
    {
        // All 100 cells exist from here on, in view or not; the indices run from 0 to 99.
        for (var i = 0; i < 100; i++)
            cellPref.Make<NormalCellController>(container)
                .SetData(new NormalData { title = $"I am holding data at index {i}" });
    }
}

public sealed class BasicCellData
{
    public string text { get; set; } = "";
}

public sealed class BasicCellController : EnhancedScrollCellController<BasicCellData>
{
    public Label text = null!;

    protected override void UpdateUI() => text.Text = Row.text;
}

/// <summary>A long list of rows of one height.</summary>
public sealed class BasicScrollerController
    : EnhancedScrollPanelController<BasicCellData>, IScrollPanelDataSource<BasicCellData>
{
    private List<BasicCellData> _datas = [];

    public List<BasicCellData> GetData(BaseScrollPanelController<BasicCellData> scroller) => _datas;
    /// <summary>
    /// Replaces the base lookup, so neither a measured cellSize nor loadMoreCellHeight has an
    /// effect here.
    /// </summary>
    public override float GetCellViewSize(RecyclingList view, int dataIndex) => 25;

    /// <summary>
    /// Keeps the caller's list itself, not a copy: rows added to it later need another reload to
    /// show.
    /// </summary>
    public void UpdateData(List<BasicCellData> datas)
    {
        _datas = datas;
        SafeReloadData();
    }

    /// <summary>
    /// Set before OnStart, whose reload needs the source.
    /// </summary>
    protected override void OnCreated() => dataSource = this;

    protected override void OnStart()
    {
        base.OnStart();
        UpdateData([.. Enumerable.Range(0, 100)
            .Select(static i => new BasicCellData { text = $"I am holding data at index {i}" })]);
    }
}

public sealed class DynamicCellData
{
    public string someText { get; set; } = "";
}

public sealed class DynamicCellView : EnhancedScrollCellController<DynamicCellData>
{
    public Label someTextText = null!;

    protected override void UpdateUI() => someTextText.Text = Row.someText;
}

/// <summary>A long list whose rows are as high as their texts.</summary>
public sealed class DynamicScrollerController
    : EnhancedScrollPanelController<DynamicCellData>, IScrollPanelDataSource<DynamicCellData>
{
    /// <summary>
    /// Each text starts with a space because the row number is put right in front of it.
    /// </summary>
    private static readonly string[] Paragraphs =
    [
        " The reactor hums.", " Two crew members argue about the last clean mug in the galley.",
        " A freighter asks for a berth. Its captain claims that the cargo is only fruit, and the fruit disagrees loudly.",
        " All quiet.", " Shields were tested at dawn and held for as long as anybody watched.",
        " The gunner paints a small star on the barrel for each hit. There is room for many more stars.",
        " Fuel is low.",
        " Somebody has named the repair drone. It now answers only to that name and works half as fast.",
        " The star map shows a system that wasn't there yesterday. Navigation suggests a wide turn, and the cook suggests a second breakfast.",
        " Docking complete.",
        " The engineer found the rattle in the lift: a lost wrench, three bolts and a very old sandwich.",
    ];

    private readonly List<DynamicCellData> _data = [];

    public List<DynamicCellData> GetData(BaseScrollPanelController<DynamicCellData> scroller) => _data;

    protected override void OnCreated()
    {
        dataSource = this;
        // Makes MeasureRows measure each row; otherwise all would get the height of the first.
        dynamicHeight = true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // The 11 texts repeat 7 times. Row 13 takes text 13 % 11 = 2 and starts with "13 A
        // freighter".
        for (var i = 0; i < 77; i++)
            _data.Add(new DynamicCellData
            {
                someText = i.ToString(CultureInfo.InvariantCulture) + Paragraphs[i % Paragraphs.Length]
            });
        // Comes after the loop, since GetData returns this same list and the reload must find it
        // filled.
        SafeReloadData();
    }
}
