using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The link between two stars. Where it leads from a known star to an unknown one, lights run along it.
/// </summary>
public sealed class SystemLinkEntity : Component
{
    private static readonly Color Known = Color.Of(125, 156, 192), Unknown = Color.Of(74, 106, 148),
        NoWayBack = new(1, 0, 0);
    private const float FlowSpeed = 12;

    public Route way = null!;
    public Route invitation = null!;

    [NotCopied] public StarSystemLinkDesign Design { get; private set; } = new();
    [NotCopied] public SystemNodeEntity Node1 { get; private set; } = null!;
    [NotCopied] public SystemNodeEntity Node2 { get; private set; } = null!;

    /// <summary>
    /// Whether one end is known: then the link is shown. A one-way link may still not be open from that end.
    /// </summary>
    public static bool CanTravel(StarSystemLinkDesign link) =>
        IsKnown(link.FromStarSystemId) || IsKnown(link.ToStarSystemId);

    public void SetSystemLink(StarSystemLinkDesign design, SystemNodeEntity node1, SystemNodeEntity node2)
    {
        Design = design;
        Node1 = node1;
        Node2 = node2;
        way.From = node1.Place;
        way.To = node2.Place;
    }

    public void Refresh()
    {
        Object.Active = CanTravel(Design);
        if (!Object.Active) return;
        var isStartKnown = IsKnown(Design.FromStarSystemId);
        var isEndKnown = IsKnown(Design.ToStarSystemId);
        way.Color = isStartKnown && isEndKnown ? Known : Unknown;
        // The dots of a one-way link run where it leads.
        way.EndColor = Design.IsTwoWay ? null : NoWayBack;
        way.speed = Design.IsTwoWay ? 0 : FlowSpeed;
        var (from, to) = isStartKnown ? (Node1, Node2) : (Node2, Node1);
        var leadsOut = isStartKnown && !isEndKnown;
        var leadsBack = Design.IsTwoWay && isEndKnown && !isStartKnown;
        invitation.Object.Active = leadsOut || leadsBack;
        invitation.From = from.Place;
        invitation.To = to.Place;
    }

    private static bool IsKnown(int star) => GalaxyManager.GetStarSystemExploredPercentage(star) >= 100;
}
