/*
 * Stages an alert whose requirements mix met and unmet conditions, nested groups and both
 * operators. It first registers designs, which give the conditions their names, and then values to
 * compare them with. The alert comes last, since its rows look both up while they are built.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An alert with requirements, of which the player meets some.</summary>
public sealed class RequirementsShown : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        // The functions answer for any id. Room 5 gets its own name, so that it can be told from
        // room 9.
        Designs.Current.Add(static id => new RoomDesign { RoomName = id == 5 ? "Plasma Cannon" : "Command Centre" });
        Designs.Current.Add(static _ => new ItemDesign { ItemDesignName = "Hull Plate" });
        Designs.Current.Add(static _ => new MissionDesign { MissionTitle = "The Silent Station" });
        Designs.Current.Add(static _ => new QVResearch { ResearchState = ResearchState.Completed });
        Designs.Current.Add(static _ => new ResearchDesign { ResearchName = "Ion Optics" });
        RequirementValues.Current.Add("shiplevel", static (_, _, _) => 6);
        RequirementValues.Current.Add("trophy", static (_, _, _) => 1250);
        // Room 5 yields 2 and any other room 0, so "room:9==0" holds.
        RequirementValues.Current.Add("room:", static (_, _, id) => id == 5 ? 2 : 0);
        RequirementValues.Current.Add("item:", static (_, _, _) => 1);
        RequirementValues.Current.Add("mission:", static (_, _, _) => 0);

        // The text nests two levels deep: an "And" list holds an "Or" group, which holds an "And"
        // pair. "shiplevel>=5" is met with 6 and "trophy>=1000" with 1250.
        AlertController.ShowAlert(new AlertContent
        {
            Title = "Ship locked", Message = "You can't command this ship yet.",
            Requirements = QVRequirementSet.ParseRequirementSets(
                "shiplevel>=5 && research:3 && (room:5x2 || item:12x3 || (trophy>=1000 && mission:8)) && room:9==0"),
        });
    }
}
