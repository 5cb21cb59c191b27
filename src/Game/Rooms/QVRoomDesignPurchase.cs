namespace Quorvane.Game;

/// <summary>How many rooms of a design a player may own from a ship level on.</summary>
[XmlName("RoomDesignPurchase")]
public partial class QVRoomDesignPurchase : QVObject
{
    private RoomDesign? roomDesign;

    public int RoomDesignPurchaseId { get; set; }

    /// <summary>The first design of a tree.</summary>
    public int RoomDesignId { get; set; }
    public int Level { get; set; }

    /// <summary>What this rule adds to the rules of lower levels.</summary>
    public int Quantity { get; set; }

    /// <summary>The players who may buy: bits of <see cref="AvailabilityUserType"/>.</summary>
    public int AvailabilityMask { get; set; }
    public string RequirementString { get; set; } = "";

    public RoomDesign? RoomDesign => roomDesign ??= Designs.Find<RoomDesign>(RoomDesignId);
    public bool RequirementsMet => CurrentPlayer.Instance.Meets(RequirementString);

    /// <summary>Whether the rule is for the ship in use now, a player's or a fleet's.</summary>
    public bool IsForPlayer
    {
        get
        {
            var player = CurrentPlayer.Instance.User?.UserType == UserType.UserTypeAlliance
                ? AvailabilityUserType.AllianceUser
                : AvailabilityUserType.NormalUser;
            return (AvailabilityMask & (int)player) != 0;
        }
    }

    /// <summary>All that this rule and those below it allow.</summary>
    public int TotalQuantity => Designs.All<QVRoomDesignPurchase>()
        .Where(rule => rule.RoomDesignId == RoomDesignId && rule.Level <= Level && rule.IsForPlayer)
        .Sum(static rule => rule.Quantity);

    public bool IsMetBy(QVShip ship) =>
        ExpressionHelper.EvaluateExpression(ship, CurrentPlayer.Instance.User, RequirementString);

    /// <summary>Fills a rule for developers, who may build any number of rooms, whatever its quantity says.</summary>
    public void SetDeveloperData(RoomDesign design)
    {
        roomDesign = design;
        RoomDesignId = design.RoomDesignId;
        Level = design.Level;
        Quantity = 0;
        AvailabilityMask = (int)AvailabilityUserType.NormalUser;
    }
}
