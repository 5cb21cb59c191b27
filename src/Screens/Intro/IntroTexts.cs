namespace Quorvane.Screens;

/// <summary>Who built a ship.</summary>
internal static class IntroTexts
{
    public static string People(int raceId) => raceId switch { 2 => "The Reef", 3 => "The Choir", _ => "The Yard" };
}
