using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows members of a fleet in person: panels have places where they stand.</summary>
internal static class FleetFigures
{
    /// <summary>
    /// Puts the captains of these players in the places, one each. A player without one gets a stand-in.
    /// </summary>
    public static void Stand(IEnumerable<SceneObject> places, IEnumerable<QVUser> players)
    {
        var others =
            new Queue<CharacterDesign>(Designs.All<CharacterDesign>().Where(static design => design.IsCaptain));
        Stand(places, players.Select(player => player.Captain ?? (others.TryDequeue(out var other) ? other : null)));
    }

    public static void Stand(IEnumerable<SceneObject> places, IEnumerable<CharacterDesign?> designs)
    {
        using var next = designs.GetEnumerator();
        foreach (var place in places)
        {
            place.DestroyChildren();
            if (!next.MoveNext() || next.Current is not { } design) continue;
            var figure = CharacterManager.Instance.CreateMenuUICharacter(design, place);
            figure.LocalPosition = new(0, 10, 0);
        }
    }
}
