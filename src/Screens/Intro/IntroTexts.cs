namespace Quorvane.Screens;

/// <summary>Names of the peoples that build ships.</summary>
internal static class IntroTexts
{
    public static string People(int raceId) => raceId switch { 2 => "The Reef", 3 => "The Choir", _ => "The Yard" };
}
