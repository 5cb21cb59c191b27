/*
 * Gathers the crew's sprites into sheets. Draw and DrawFinely both walk CrewList.All and add a
 * portrait per person, plus head, body and legs for each pose, under the same sprite names. Draw
 * cuts the parts from CrewMember.Figure, DrawFinely from the figures of FigurePainter.
 */
namespace Quorvane.Pictures;

/// <summary>Body parts, standing on their lower edge, and a portrait of everyone.</summary>
public static class CrewSheet
{
    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/crew");
        foreach (var member in CrewList.All)
        {
            sheet.Add($"crew.{member.Name}.portrait", PortraitPainter.Draw(member));
            foreach (var (pose, action) in CrewMember.Poses)
            {
                var (head, body, legs) = member.Parts(action);
                sheet.Add($"crew.{member.Name}.head.{pose}", head, pivot: "0.5,0")
                    .Add($"crew.{member.Name}.body.{pose}", body, pivot: "0.5,0")
                    .Add($"crew.{member.Name}.legs.{pose}", legs, pivot: "0.5,0");
            }
        }
        // In place of the legs.
        return sheet.Add("crew.robot.scrap", Left(".....j456.....", "...4569956d...", "..34556bc5566."), pivot: "0.5,0")
            .Add("crew.boots", Left("..pq....pq....", "..op....op....", "..oppq..oppq.."), pivot: "0.5,0");
    }

    /// <summary>The same at three times the resolution.</summary>
    public static IEnumerable<Sheet> DrawFinely()
    {
        // As an iterator this method runs only when enumerated, and the loop fills both sheets
        // before the first one is handed out.
        var (figures, portraits) = (new Sheet(Sheet.Fine + "figures", 420), new Sheet(Sheet.Fine + "portraits", 1024));
        foreach (var member in CrewList.All)
        {
            portraits.Add($"crew.{member.Name}.portrait", PortraitPainter.Draw(member).Finer(3));
            foreach (var (pose, action) in CrewMember.Poses)
            {
                var (head, body, legs) = FigurePainter.Parts(member, action);
                figures.Add($"crew.{member.Name}.head.{pose}", head).Add($"crew.{member.Name}.body.{pose}", body)
                    .Add($"crew.{member.Name}.legs.{pose}", legs);
            }
        }
        yield return figures;
        yield return portraits;
    }

    /// <summary>
    /// Three rows from y = 1 leave a row free above and below for the outline. The canvas has the
    /// size of the legs that it stands in for.
    /// </summary>
    private static Canvas Left(params string[] rows) =>
        new Canvas(CrewMember.Width, CrewMember.LegHeight).Pattern(0, 1, rows).Outline(Palette.Pitch);

    /// <summary>Whole figures, only to be looked at.</summary>
    public static Sheet Parade() => CrewList.All.Aggregate(new Sheet("parade"), (sheet, member) =>
        sheet.Add(member.Name, member.Figure(false)).Add(member.Name + "2", member.Figure(true)));
}
