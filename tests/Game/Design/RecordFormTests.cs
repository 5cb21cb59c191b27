using System.Collections;
using System.Reflection;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class RecordFormTests : IDisposable
{
    private readonly TestGame game = new();

    /// <summary>
    /// Texts that hold JSON or stickers accept no other text, and a room's status and recurring dates depend on the
    /// time.
    /// </summary>
    private static readonly string[] WithOwnForm =
    [
        nameof(QVUser.DrawsString), nameof(QVShip.StickerString), nameof(QVRoom.RoomStatus),
        nameof(SeasonDesign.RepeatDays)
    ];

    public void Dispose() => game.Dispose();

    public static TheoryData<string> Records => [.. typeof(RoomDesign).Assembly.GetTypes()
        .Where(static t => t.IsAssignableTo(typeof(QVObject)) && !t.IsAbstract
                && !t.IsAssignableTo(typeof(RecordContainer)))
        .Select(static t => t.FullName!)];

    [Theory]
    [MemberData(nameof(Records))]
    public void Every_attribute_survives_writing_and_reading(string name)
    {
        var type = typeof(RoomDesign).Assembly.GetType(name)!;
        var record = (QVObject)Activator.CreateInstance(type)!;
        var values = new Dictionary<PropertyInfo, object>();
        foreach (var member in type.GetProperties().Where(static p => p.SetMethod?.IsPublic == true
            && !p.IsDefined(typeof(NotXmlAttribute)) && !p.IsDefined(typeof(XmlReadOutAttribute))))
        {
            var value = Sample(member.PropertyType, values.Count + 1);
            if (value == null || WithOwnForm.Contains(member.Name)) continue;
            member.SetValue(record, value);
            values[member] = value;
        }

        var text = record.Serialize();
        var read = (QVObject)typeof(QVObject).GetMethod(nameof(QVObject.Deserialize))!.MakeGenericMethod(type)
            .Invoke(null, [text])!;
        Assert.Equal(text, read.Serialize());
        Assert.All(values, pair => Assert.Equal(pair.Value, pair.Key.GetValue(read)));
    }

    /// <summary>
    /// A value for a member: never the initial value, and a different one for each; null for child records.
    /// </summary>
    private static object? Sample(Type type, int number)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return $"VALUE <{number}>";
        if (type == typeof(bool)) return true;
        if (type == typeof(DateTime)) return new DateTime(2025, 1, 1, 10, 20, 30).AddDays(number);
        if (type.IsEnum)
            return Enum.GetValues(type) is { Length: > 0 } members ? ((IList)members)[number % members.Length] : null;
        if (type == typeof(List<int>)) return new List<int> { number, 0 };
        return type.IsPrimitive || type == typeof(decimal) ? Convert.ChangeType(number, type, null) : null;
    }
}
