namespace Quorvane.Game;

/// <summary>The rules for markers on the galaxy map: which appear, where, how often and for how long.</summary>
public class StarSystemMarkerGenerator : QVObject
{
    private DateTime lastUpdateTime;

    public int StarSystemMarkerGeneratorId { get; set; }
    public string Name { get; set; } = "";

    /// <summary>Not used.</summary>
    public string ShipIds { get; set; } = "";
    /// <summary>Where markers appear. Those that fly one way end there.</summary>
    public int? StarSystemId { get; set; }

    /// <summary>Not used.</summary>
    public int? FromStarSystemId { get; set; }

    /// <summary>Not used.</summary>
    public int? NextStarSystemId { get; set; }
    /// <summary>Where markers that fly one way appear; for those that fly both ways, the other end.</summary>
    public int? OriginStarSystemId { get; set; }

    /// <summary>Not used.</summary>
    public int? OriginNextStarSystemId { get; set; }

    /// <summary>Not used.</summary>
    public DateTime TravelStartDate { get; set; } = new(2000, 1, 1);
    public MovementType MovementType { get; set; }
    public int MarkerFlags { get; set; }

    /// <summary>Not used.</summary>
    public int GenerationFlags { get; set; }
    public int BehaviorFlags { get; set; }
    public MarkerType MarkerType { get; set; }
    public string CostString { get; set; } = "";
    public string RewardString { get; set; } = "";

    /// <summary>Who gets the markers. Those for all players appear in any case.</summary>
    public string RequirementString { get; set; } = "";

    /// <summary>The seconds from one marker to the next.</summary>
    public int GenerationInterval { get; set; }

    /// <summary>How many appear at once, until there are <see cref="MaxActiveMarkers"/>.</summary>
    public int NumberOfMarkers { get; set; }
    public int MaxActiveMarkers { get; set; }
    public DateTime StartDate { get; set; } = new(2000, 1, 1);
    public DateTime EndDate { get; set; } = new(2000, 1, 1);
    [NotXml] public MissionDesignStatus ApprovalFlags { get; set; } = MissionDesignStatus.Draft;
    public int MarkerDesignId { get; set; }

    /// <summary>
    /// The factor on a link's travel time, in percent. It must be given: without it ships fly a hundred times as fast.
    /// </summary>
    public int TravelTimeMultiplier { get; set; } = 1;

    /// <summary>The seconds for which a marker stays on the map.</summary>
    public int MarkerDuration { get; set; }
    public int? SpriteId { get; set; }
    public string Metadata { get; set; } = "";

    /// <summary>Not used.</summary>
    public int TravelDuration { get; set; }

    /// <summary>The seconds for which a ship waits at a star before it flies on.</summary>
    public int TravelCoolDownTime { get; set; }
    public string Title { get; set; } = "";

    /// <summary>The seconds that mining takes; for ships, the wins or hull points it takes to beat them.</summary>
    public int CompletionOriginalValue { get; set; } = 1;
    public CompletionValueType CompletionValueType { get; set; } = CompletionValueType.Wins;

    /// <summary>What players must meet to fight or trade there. It doesn't decide who gets the marker.</summary>
    public string MarkerRequirementString { get; set; } = "";

    /// <summary>Not used.</summary>
    public string Tags { get; set; } = "";

    /// <summary>Not used.</summary>
    public CostType CostType { get; set; } = CostType.Random;
    public string Description { get; set; } = "";
    public string ShipTags { get; set; } = "";

    /// <summary>A text for each slot of a merchant, joined by "|"; "vip" keeps a slot for VIP players.</summary>
    public string Slots { get; set; } = "";

    /// <summary>Not used.</summary>
    public int NumberOfShips { get; set; } = 1;

    /// <summary>The time of the last update, in whole seconds.</summary>
    [NotXml]
    public DateTime LastUpdateTime
    {
        get => lastUpdateTime;
        set => lastUpdateTime = value.AddTicks(-(value.Ticks % TimeSpan.TicksPerSecond));
    }

    /// <summary>The start of the interval that holds the last update.</summary>
    public DateTime LastUpdateIntervalDate
    {
        get
        {
            var passed = (LastUpdateTime - StartDate).TotalSeconds;
            return StartDate.AddSeconds(GenerationInterval == 0 ? passed : passed - passed % GenerationInterval);
        }
    }

    public DateTime NextUpdateIntervalDate => LastUpdateIntervalDate.AddSeconds(GenerationInterval);

    public bool AllowRepeatPurchase => (BehaviorFlags & (int)Game.BehaviorFlags.AllowMultiplePurchasesForSlot) != 0;

    /// <summary>Whether premium currency can cover the part of the price that the player lacks.</summary>
    public bool AllowVorazirConversion => (BehaviorFlags & (int)Game.BehaviorFlags.DoNotAllowVorazirConversion) == 0;
}
