namespace Quorvane.Game;

/// <summary>A value as it was at some time.</summary>
[XmlName("History")]
public class QVHistory : QVObject
{
    /// <summary>The newest record has the highest.</summary>
    public int HistoryId { get; set; }
    public HistoryType HistoryType { get; set; }

    /// <summary>What it is about; for prices, the item's design.</summary>
    public int Argument { get; set; }
    public long Value { get; set; }
    [OrNoDate] public DateTime Date { get; set; } = XmlValues.OriginDate;
}
