/*
 * Converts a report to and from JSON by way of a small record with the keys a to f. Write copies
 * the report into Short and Read copies it back, both with options from ReportKeys. Passing
 * through Short keeps the serializer from calling this converter again for T without end.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>Writes a report with its short keys, whatever record it is sent in.</summary>
internal sealed class ReportJson<T> : JsonConverter<T> where T : BattleTally, new()
{
    /// <summary>
    /// The parameter names give the JSON keys, so renaming one changes the format.
    /// </summary>
    private sealed record Short(ShipReport? a, ShipReport? b, Dictionary<string, long>? c, Dictionary<string, long>? d,
        OutcomeType e, int f);

    /// <summary>
    /// The caller's options aren't consulted; T alone decides.
    /// </summary>
    private static JsonSerializerOptions Keys =>
        typeof(T) == typeof(OldBattleReport) ? ReportKeys.Old : ReportKeys.Current;

    public override T? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<Short>(ref reader, Keys) is not { } read ? null : new T
        {
            attackingShipReport = read.a, defendingShipReport = read.b, winItems = read.c, loseItems = read.d,
            battleOutcome = read.e, lastFrame = read.f,
        };

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new Short(
            value.attackingShipReport, value.defendingShipReport, value.winItems, value.loseItems, value.battleOutcome,
            value.lastFrame), Keys);
}
