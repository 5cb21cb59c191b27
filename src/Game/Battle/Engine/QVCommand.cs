using System.Globalization;
using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One decision of a player in a battle, carried out in its frame.</summary>
[XmlName("Command")]
public sealed class QVCommand : QVObject
{
    /// <summary>From 1, among the player's own.</summary>
    public int Index { get; set; }
    public BattleCommandType CommandType { get; set; }
    public int Frame { get; set; }

    /// <summary>Units of power, or a target mode.</summary>
    public int Parameter { get; set; }
    public int ItemDesignId { get; set; }

    /// <summary>Who acts: a room or a crew member, the other id is 0.</summary>
    public int RoomId { get; set; }
    public int CharacterId { get; set; }
    public int TargetRoomId { get; set; }

    /// <summary>The room, crew member or ship that carries it out. The ids of a log are looked up when the battle is prepared.</summary>
    [NotXml, LivesWithOwner] public GameEntity? actor { get; set; }
    [NotXml, LivesWithOwner] public GameEntity? target { get; set; }

    /// <summary>Given by a player, now or in a log.</summary>
    [NotXml] public bool manual { get; set; }

    /// <summary>Its line in a log; none for what no actor does. Escapes and items are the ship's own and go without.</summary>
    public string Description
    {
        get
        {
            if (actor == null && CommandType is not (BattleCommandType.Escape or BattleCommandType.UseItem)) return "";
            var written = CommandType switch
            {
                BattleCommandType.SetPower => "Parameter Frame RoomId",
                BattleCommandType.SetTarget or BattleCommandType.UseSpecialPower => "Frame RoomId CharacterId TargetRoomId",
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
            var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"<Command Index=\"{Index}\" CommandType=\"{CommandType}\"");
            foreach (var name in written.Split(' ')) text.Append(CultureInfo.InvariantCulture, $" {name}=\"{Value(name)}\"");
            return text.Append(" />").ToString();
        }
    }

    /// <summary>All of a log, or what stands before a fault in it. It is empty as long as nobody has ordered anything.</summary>
    public static List<QVCommand> ReadLog(string log)
    {
        var found = new List<QVCommand>();
        if (log.Length == 0) return found;
        try
        {
            using var reader = XmlReading.Open(log);
            while (reader.Read())
            {
                if (reader.NodeType == System.Xml.XmlNodeType.Element && reader.LocalName == "Command") found.Add(Read<QVCommand>(reader));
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
