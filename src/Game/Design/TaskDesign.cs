namespace Quorvane.Game;

public partial class TaskDesign : QVObject
{
    public int TaskDesignId { get; set; }
    public TaskCategory TaskCategory { get; set; }
    [OrNoDate] public DateTime AvailableFrom { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime AvailableTo { get; set; } = XmlValues.OriginDate;
}
