namespace Quorvane.Game;

/// <summary>For each draw, how many of the player's draws count toward its guaranteed hero.</summary>
public class CrewDraws : Jsonable
{
    public Dictionary<int, int>? Draws { get; set; }

    public string ToJsonString() => ToJson();
    public static CrewDraws FromJson(string drawsString) => FromJson<CrewDraws>(drawsString);
}
