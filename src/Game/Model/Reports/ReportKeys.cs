/*
 * Builds the two sets of serializer options that ReportJson uses, one for current reports and one
 * for the earlier form. Make copies Json.Wire and hooks Rename into the type resolver, where it
 * reshapes the JSON contract of the listed types: it drops unlisted fields, renames the others and
 * fixes their order. The same contract serves reading and writing, so changing a list also changes
 * how existing JSON is read.
 */
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Quorvane.Game;

/// <summary>
/// The short JSON keys of reports: the fields in the order of these lists are "a", "b", "c" and so on. Fields that
/// aren't listed aren't written. The earlier report has lists of its own.
/// </summary>
internal static class ReportKeys
{
    /// <summary>
    /// Letters come from position alone: shipId is sixth in the ShipReport list, so its key is "f".
    /// Inserting or removing a field before the end shifts the later letters, and JSON already
    /// written would then be read into the wrong fields.
    /// </summary>
    public static readonly JsonSerializerOptions Current = Make(new()
    {
        [typeof(ShipReport)] = "roomReports characterReports moduleReports craftReports itemReports shipId shipDesignId shieldDamage hullDamage " +
            "currentShipHp maxShipHp totalStartingCrews missileDodges manualCommandCount cloakCount missileReports",
        [typeof(RoomReport)] = "roomId roomDesignId roomType roomCategory damageHp repairedHp isDestroyed empDuration missilesUsed craftsUsed androidsUsed " +
            "activations chargesUsed originalCharges shotsFired missilesDeployed craftsDeployed androidsDeployed",
        [typeof(CharacterReport)] =
            "characterId characterDesignId isDead teleports damageHp healedHp collectionDesignId isInActiveCollection isAndroid " +
                "abilityTriggered specialAbilityType originalRoomId",
        [typeof(ModuleReport)] = "isDestroyed damageHp itemId itemDesignId roomId",
        [typeof(CraftReport)] = "damageHp isDestroyed attacks originalRoomId",
        [typeof(MissileReport)] = "originalRoomId originalCraftId hitTarget hitShield missed",
        [typeof(ItemReport)] =
            "itemId itemDesignId quantityUsed originalQuantity quantityDeployed itemType itemSubType",
    });

    /// <summary>
    /// Here shipId takes no letter, so roomReports after it is still "a".
    /// </summary>
    public static readonly JsonSerializerOptions Old = Make(new()
    {
        // "=" keeps the field's own name.
        [typeof(ShipReport)] = "=shipId roomReports characterReports moduleReports craftReports cloakCount shieldDamage hullDamage currentShipHp maxShipHp " +
            "totalStartingCrews missileDodges manualCommandCount",
        [typeof(RoomReport)] = "roomType roomCategory damageHp repairedHp isDestroyed empDuration missilesUsed craftsUsed androidsUsed activations",
        [typeof(CharacterReport)] =
            "isDead teleports damageHp healedHp collectionDesignId isInActiveCollection specialAbilityType abilityTriggered isAndroid",
        [typeof(ModuleReport)] = "isDestroyed damageHp",
        [typeof(CraftReport)] = "damageHp isDestroyed attacks",
    });

    private static JsonSerializerOptions Make(Dictionary<Type, string> lists) => new(Json.Wire)
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { info => Rename(info, lists) } },
    };

    private static void Rename(JsonTypeInfo info, Dictionary<Type, string> lists)
    {
        // Types without a list, such as the Short record in ReportJson, keep their contract as it
        // is.
        if (!lists.TryGetValue(info.Type, out var list)) return;
        var letter = 'a';
        var written = new List<JsonPropertyInfo>();
        foreach (var field in list.Split(' '))
        {
            var name = field.TrimStart('=');
            // This needs Json.Wire to expose fields under their C# names; First throws if a listed
            // name isn't found.
            var property = info.Properties.First(p => p.Name == name);
            property.Order = written.Count;
            if (field[0] != '=')
            {
                property.Name = letter.ToString();
                letter++;
            }
            written.Add(property);
        }
        // Refilling the list is what drops the unlisted fields.
        info.Properties.Clear();
        foreach (var property in written) info.Properties.Add(property);
    }
}
