/*
 * Compares two ways through one XML text: turning it into room objects, and merely walking its
 * nodes and attributes with XmlReader. Run builds the text in memory once, times both ways on it
 * and returns the ratio. A ratio depends less on the machine than milliseconds would, so the limit
 * can be a plain factor.
 */
using System.Globalization;
using System.Text;
using System.Xml;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Bench;

/// <summary>
/// Reading 10,000 room records against the platform's reader walking the same text: at most 3 times its time.
/// </summary>
internal sealed class Records : IBench
{
    public string Name => "records";
    public string Unit => "times";
    public double Limit => 3;

    /// <summary>
    /// The name and the properties match the element and attributes that Run writes; change both
    /// together, or the benchmark reads less than it seems to. The types are mixed on purpose:
    /// numbers, texts, dates, an enum and a nullable.
    /// </summary>
    [XmlName("Room")]
    private sealed class Room : QVObject
    {
        public int RoomId { get; set; }
        public int ShipId { get; set; }
        public int RoomDesignId { get; set; }
        public int Row { get; set; }
        public int Column { get; set; }
        public string RoomStatus { get; set; } = "";
        public DateTime ConstructionStartDate { get; set; }
        public int Manufactured { get; set; }
        public DateTime ManufactureStartDate { get; set; }
        public int SystemPower { get; set; }
        public int CapacityUsed { get; set; }
        public double Progress { get; set; }
        public string ItemIds { get; set; } = "";
        public string TargetManufactureString { get; set; } = "";
        public OutcomeType Kind { get; set; }
        public int? SkinId { get; set; }
    }

    public double Run()
    {
        using var session = new Session();
        using var scope = session.Use();
        var text = new StringBuilder("<Rooms>");
        for (var i = 0; i < 10000; i++)
        {
            // Room 1234 gets design 334, row 1 and column 14, so values repeat at different
            // intervals.
            text.Append(CultureInfo.InvariantCulture,
                $"<Room RoomId=\"{i}\" ShipId=\"77\" RoomDesignId=\"{i % 900}\" Row=\"{i % 9}\" Column=\"{i % 20}\" RoomStatus=\"Normal\" ");
            // Two digits keep the seconds a valid date: room 5 gets 05.
            text.Append(CultureInfo.InvariantCulture,
                $"ConstructionStartDate=\"2026-03-05T14:07:{i % 60:00}\" Manufactured=\"{i}\" ManufactureStartDate=\"2026-03-05T14:07:09\" ");
            text.Append("SystemPower=\"3\" CapacityUsed=\"12\" Progress=\"0.25\" ItemIds=\"12,13\" TargetManufactureString=\"item:3x4|item:5x6\" Kind=\"AttackerWon\" SkinId=\"0\" />");
        }
        var document = text.Append("</Rooms>").ToString();
        var walk = Program.Best(40, () => Walk(document));
        var read = Program.Best(40, () => QVObject.DeserializeList<Room>(document));
        Console.WriteLine($"{read:0.0} ms, walking {walk:0.0} ms");
        // Reading in 12 ms against walking in 5 ms gives 2.4, which is within the limit.
        return read / walk;
    }

    /// <summary>
    /// Asks for each attribute's value, so that the walk also pays for producing the strings and
    /// not just for finding them.
    /// </summary>
    private static void Walk(string document)
    {
        using var reader = XmlReader.Create(new StringReader(document));
        while (reader.Read())
        {
            while (reader.MoveToNextAttribute()) _ = reader.Value;
        }
    }
}
