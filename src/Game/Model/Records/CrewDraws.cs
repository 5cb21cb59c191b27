namespace Quorvane.Game;

/// <summary>For each kind of draw, the number of the player's draws that count toward its guaranteed hero.</summary>
public class CrewDraws : Jsonable
{
    public Dictionary<int, int>? Draws { get; set; }

    public string ToJsonString() => ToJson();
    public static CrewDraws FromJson(string drawsString) => FromJson<CrewDraws>(drawsString);
}
