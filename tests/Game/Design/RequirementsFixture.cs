using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

/// <summary>A player whose values the test sets by name, and a few designs.</summary>
public sealed class RequirementsFixture : IDisposable
{
    private readonly TestGame game = new();
    private readonly Dictionary<string, double> values = [];

    public RequirementsFixture()
    {
        Label.Translator = static key => key;
        CurrentPlayer.Instance = new Player();
        Designs.Current.Add(id => id == 99 ? null : new RoomDesign { RoomName = $"Room {id}" });
        Designs.Current.Add(id => id == 99
            ? null
            : new ItemDesign { ItemDesignName = $"Item {id}", EnhancementType = EnhancementType.Attack });
        Designs.Current.Add(id => id == 99 ? null : new CharacterDesign { CharacterDesignName = $"Crew {id}" });
        Designs.Current.Add(id => new MissionDesign { MissionTitle = $"Mission {id}" });
        Designs.Current.Add(id => new ResearchDesign { ResearchName = $"Research {id}" });
        Designs.Current.Add(id => new QVPromotionDesign { Title = $"Pack {id}" });
        Designs.Current.Add(id => new StarSystemDesign { StarSystemTitle = $"Star {id}" });
        Designs.Current.Add(id => new DivisionDesign { DivisionName = $"Division {id}" });
        Designs.Current.Add(id => new SkinSet { SkinSetName = $"Skin {id}" });
        var now = Clock.Current.Utc;
        Designs.Current.Add(id => new SituationDesign
        {
            SituationName = $"Event {id}", FromDate = now.AddDays(id == 1 ? -1 : 1), EndDate = now.AddDays(2)
        });
    }

    /// <summary>Sets values: "shiplevel=5 item:145=3". A name without an id applies to all ids.</summary>
    public void Know(string said)
    {
        foreach (var piece in said.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var (name, value) = (piece[..piece.IndexOf('=', StringComparison.Ordinal)],
                double.Parse(piece[(piece.IndexOf('=', StringComparison.Ordinal) + 1)..], null));
            values[name] = value;
            var word = name[..(name.IndexOf(':', StringComparison.Ordinal) + 1)] is { Length: > 0 } tag ? tag : name;
            RequirementValues.Current.AddForShip(word,
                (_, id) => values.GetValueOrDefault(word.EndsWith(':') ? word + id : word));
        }
    }

    public void Dispose() => game.Dispose();

    private sealed class Player : CurrentPlayer
    {
        public override QVUser User { get; } = new() { UserType = UserType.Backer };
        public override QVShip Ship { get; } = new();
    }
}
