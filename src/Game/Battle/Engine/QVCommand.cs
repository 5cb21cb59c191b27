using System.Globalization;
using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One decision of a player in a battle, carried out in its frame.</summary>
[XmlName("Command")]
public sealed class QVCommand : QVObject
{
    /// <summary>The command's number among the player's own, from 1.</summary>
    public int Index { get; set; }
    public BattleCommandType CommandType { get; set; }
    public int Frame { get; set; }

    /// <summary>The parameter of the order: units of power, or a target mode.</summary>
    public int Parameter { get; set; }
    public int ItemDesignId { get; set; }

    /// <summary>The room that acts, or 0 if a crew member does.</summary>
    public int RoomId { get; set; }
    public int CharacterId { get; set; }
    public int TargetRoomId { get; set; }

    /// <summary>
    /// The room, crew member or ship that carries it out. The ids of a log are looked up when the battle is prepared.
    /// </summary>
    [NotXml, LivesWithOwner] public GameEntity? actor { get; set; }
    [NotXml, LivesWithOwner] public GameEntity? target { get; set; }

    /// <summary>True if a player gave the command, now or in a log.</summary>
    [NotXml] public bool manual { get; set; }

    /// <summary>
    /// The command's line in a log, for which the ids of actor and target are looked up again. Escapes and items belong
    /// to the ship, which a log doesn't name, so their actor may be missing. Any other command without one has no line.
    /// </summary>
    public string Description
    {
        get
        {
            if (actor == null && CommandType is not (BattleCommandType.Escape or BattleCommandType.UseItem)) return "";
            var written = CommandType switch
            {
                BattleCommandType.SetPower => "Parameter Frame RoomId",
                BattleCommandType.SetTarget or BattleCommandType.UseSpecialPower =>
                    "Frame RoomId CharacterId TargetRoomId",
                BattleCommandType.SetItem => "Frame RoomId ItemDesignId",
                BattleCommandType.Escape => "Frame",
                BattleCommandType.UseItem => "Frame ItemDesignId RoomId CharacterId",
                BattleCommandType.SelectCharacter => "Frame CharacterId",
                BattleCommandType.SetTargetMode => "Frame RoomId CharacterId Parameter",
                _ => "",
            };
            if (written == "") return "";

            RoomId = IdOf<RoomEntity>(actor);
            CharacterId = IdOf<CharacterEntity>(actor);
            TargetRoomId = IdOf<RoomEntity>(target);
            var text = new StringBuilder().Append(CultureInfo.InvariantCulture,
                $"<Command Index=\"{Index}\" CommandType=\"{CommandType}\"");
            foreach (var name in written.Split(' '))
                text.Append(CultureInfo.InvariantCulture, $" {name}=\"{Value(name)}\"");
            return text.Append(" />").ToString();
        }
    }

    /// <summary>
    /// Reads all commands of a log, or those before a fault in it. The log is empty until the player gives an order.
    /// </summary>
    public static List<QVCommand> ReadLog(string log)
    {
        var found = new List<QVCommand>();
        if (log.Length == 0) return found;
        try
        {
            using var reader = XmlReading.Open(log);
            while (reader.Read())
            {
                if (reader.NodeType == System.Xml.XmlNodeType.Element && reader.LocalName == "Command")
                    found.Add(Read<QVCommand>(reader));
            }
        }
        catch (System.Xml.XmlException e)
        {
            Log.Error($"The battle's log of commands can't be read: {e.Message}", e);
        }
        return found;
    }

    private static int IdOf<T>(GameEntity? entity) where T : GameEntity => entity is T ? entity.Id : 0;

    private int Value(string name) => name switch
    {
        nameof(Parameter) => Parameter,
        nameof(Frame) => Frame,
        nameof(RoomId) => RoomId,
        nameof(CharacterId) => CharacterId,
        nameof(TargetRoomId) => TargetRoomId,
        _ => ItemDesignId,
    };
}
