using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How values of rooms and weapons are written.</summary>
internal static class Numbers
{
    public static string Plain(double number) => Write(number, "0.##");
    public static string Write(double number, string format) =>
        number.ToString(format, LocalizationStringExtension.NumberCulture);
    public static string Percent(double number, string format = "0") => Write(number, format) + "%";
    public static string Hundredths(double number, string format = "0.##") => Write(number / 100, format);

    /// <summary>A time that a design counts in steps of a battle.</summary>
    public static string Seconds(double steps, string format = "0.##") =>
        Write(steps / BattleFrameController.FRAME_SIZE, format) + "secondsSymbol".Translate();

    /// <summary>
    /// The difference between two such times, without the unit: it is shown beside a time that has it.
    /// </summary>
    public static string BareSeconds(double steps) => Write(steps / BattleFrameController.FRAME_SIZE, "0.#");
}
