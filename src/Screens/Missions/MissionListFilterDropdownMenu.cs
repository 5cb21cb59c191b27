/*
 * Gives the dropdown one cell for each value of MissionListType and a caption for it.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Filters the list beside the galaxy map.</summary>
public sealed class MissionListFilterDropdownMenu : DropdownMenu
{
    public static int NumberOfFilterCells() => Enum.GetValues<MissionListType>().Length;

    /// <summary>
    /// The index is cast straight to the enum, so its values have to run from 0 without gaps.
    /// </summary>
    public static string TitleAtIndex(int index) => (MissionListType)index switch
    {
        MissionListType.All => "All".Translate(),
        MissionListType.StarSystems => "Known Systems".Translate(),
        var type => type.ToString().Translate(),
    };

    protected override void OnCreated()
    {
        // Both are assigned before the base method, so that they are in place when it runs.
        numberOfCellsDelegate = NumberOfFilterCells;
        titleAtIndexDelegate = TitleAtIndex;
        base.OnCreated();
    }
}
