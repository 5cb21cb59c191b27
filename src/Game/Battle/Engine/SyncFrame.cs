using System.Xml;

namespace Quorvane.Game;

/// <summary>One frame of a battle as the server computed it: ships with everything aboard, shots and craft.</summary>
public sealed class SyncFrame
{
    public QVBattleShip? AttackingShip { get; private set; }
    public QVBattleShip? DefendingShip { get; private set; }
    public List<QVMissile> Missiles { get; } = [];
    public List<QVCraft> Crafts { get; } = [];

    /// <summary>Reads ships, shots and craft, wherever they are in the text.</summary>
    public static SyncFrame Read(string xml, int attackingShipId)
    {
        var frame = new SyncFrame();
        using var reader = XmlReading.Open(xml);
        while (reader.Read())
        {
            if (reader.NodeType != XmlNodeType.Element) continue;
            switch (reader.LocalName)
            {
                case "Ship":
                    var ship = QVObject.Read<QVBattleShip>(reader);
                    if (ship.ShipId == attackingShipId) frame.AttackingShip = ship;
                    else frame.DefendingShip = ship;
                    break;
                case "Missile": frame.Missiles.Add(QVObject.Read<QVMissile>(reader)); break;
                case "Craft": frame.Crafts.Add(QVObject.Read<QVCraft>(reader)); break;
            }
        }
        return frame;
    }

    /// <summary>The version of the settings with which a frame was computed; 0 if it has none.</summary>
    public static int VersionOf(string xml)
    {
        const string Name = "ServerSettingVersion=\"";
        var start = xml.IndexOf(Name, StringComparison.Ordinal);
        if (start < 0) return 0;
        start += Name.Length;
        var end = xml.IndexOf('"', start);
        return end > start && int.TryParse(xml.AsSpan(start, end - start).Trim(), out var version) ? version : 0;
    }
}
