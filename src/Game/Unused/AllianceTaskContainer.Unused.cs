/*
 * Holds the tasks read from an AllianceTasks element; empty until filled.
 */
namespace Quorvane.Game;

[XmlName("AllianceTasks")]
public sealed class AllianceTaskContainer : RecordContainer
{
    [XmlItems] public List<AllianceTask> tasks = [];
}
