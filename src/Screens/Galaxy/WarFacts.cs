/*
 * Explains a figure of a fleet war when the player asks about it. The public methods take no
 * arguments and only choose a title, a text and an icon. Explain does the work for them: it plays
 * the click and shows the alert.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the numbers beside the ships of a fleet war mean.</summary>
internal static class WarFacts
{
    public static void ExplainShips() => Explain("Ship Count",
        "This indicates the number of ships that are currently part of an Engagement force.", "buttonIcon_Request");
    public static void ExplainAttacks() => Explain("Ship Attacks",
        "This indicates the number of times each ship can attack a target in a single engagement.",
        "RoomTargetWhiteCross");
    public static void ExplainLives() => Explain("Ship Lives",
        "This indicates the number of times each ship can suffer a defeat before being eliminated from an engagement.",
        "Icon_Lives");
    public static void ExplainPower() => Explain("Ship Power",
        "This indicates the estimated strength of ships based on its level and contents.", "Icon_Points");
    public static void ExplainHull() => Explain("Ship HP", "This is the current remaining HP of this ship.", "Icon_Hp");
    public static void ExplainGarrison() => Explain("Ship Garrison",
        "This indicates the number of ships that can be garrisoned on this star system to act as an initial defense force in the event of an attack.",
        "Icon_Garrison");
    /// <summary>
    /// Has the same icon as ExplainGarrison, so only the title and the text tell the two alerts
    /// apart.
    /// </summary>
    public static void ExplainCapacity() => Explain("System Garrison Capacity",
        "Determines the amount of ships that can be garrisoned at a star system.", "Icon_Garrison");

    /// <summary>
    /// Title and text are translated here, so callers pass them in English. The icon is a key for
    /// SpriteDesign.ByKey.
    /// </summary>
    private static void Explain(string title, string text, string icon)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert(title.Translate(), text.Translate(), sprite: SpriteDesign.ByKey(icon));
    }
}
