namespace Quorvane.Game;

/// <summary>A list of records as one document. Containers without a version are plain objects of the model.</summary>
public abstract class RecordContainer : QVObject;

public static class Containers
{
    /// <summary>The container that a text holds; none when it is another document.</summary>
    public static T? Load<T>(string text) where T : QVObject
    {
        using var reader = XmlReading.Open(text);
        reader.MoveToContent();
        return reader.LocalName == XmlPlan.Of(typeof(T)).RootName ? QVObject.Read<T>(reader) : null;
    }
}

[XmlName("AllianceTasks")]
public sealed class AllianceTaskContainer : RecordContainer
{
    [XmlItems] public List<AllianceTask> tasks = [];
    public static AllianceTaskContainer? LoadFromText(string text) => Containers.Load<AllianceTaskContainer>(text);
}

[XmlName("Situations")]
public sealed class SituationContainer : RecordContainer
{
    [XmlItems] public List<Situation> situations = [];
    public static SituationContainer? LoadFromText(string text) => Containers.Load<SituationContainer>(text);
}

[XmlName("Votes")]
public sealed class VoteContainer : RecordContainer
{
    [XmlItems] public List<Vote> votes = [];
    public static VoteContainer? LoadFromText(string text) => Containers.Load<VoteContainer>(text);
}

[XmlName("VoteResults")]
public sealed class VoteResultsContainer : RecordContainer
{
    [XmlItems] public List<VoteResult> voteResults = [];
    public static VoteResultsContainer? LoadFromText(string text) => Containers.Load<VoteResultsContainer>(text);
}

[XmlName("UserWishlists")]
public sealed class UserWishlistContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserWishlist> userWishlists = [];
    public static UserWishlistContainer? LoadFromText(string text) => Containers.Load<UserWishlistContainer>(text);
}

[XmlName("ChallengeDesigns")]
public sealed class ChallengeDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<ChallengeDesign> challengeDesigns = [];
    public static ChallengeDesignContainer? LoadFromText(string text) => Containers.Load<ChallengeDesignContainer>(text);
}

[XmlName("UserChallengeLadders")]
public sealed class UserChallengeLadderContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserChallengeLadder> userChallengeLadders = [];
    public static UserChallengeLadderContainer? LoadFromText(string text) => Containers.Load<UserChallengeLadderContainer>(text);
}

[XmlName("SeasonDesigns")]
public sealed class SeasonDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<SeasonDesign> seasonDesigns = [];
    public static SeasonDesignContainer? LoadFromText(string text) => Containers.Load<SeasonDesignContainer>(text);
}

[XmlName("Skins")]
public sealed class SkinDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<Skin> skinDesigns = [];
    public static SkinDesignContainer? LoadFromText(string text) => Containers.Load<SkinDesignContainer>(text);
}

[XmlName("SkinSets")]
public sealed class SkinSetContainer : DesignAbstractContainer
{
    [XmlItems] public List<SkinSet> skinSets = [];
    public static SkinSetContainer? LoadFromText(string text) => Containers.Load<SkinSetContainer>(text);
}

[XmlName("UserSkins")]
public sealed class UserSkinContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserSkin> userSkins = [];
    public static UserSkinContainer? LoadFromText(string text) => Containers.Load<UserSkinContainer>(text);
}

[XmlName("StarSystemDetails")]
public sealed class StarSystemDetailContainer : RecordContainer
{
    [XmlItems] public List<StarSystemDetail> starSystemDetails = [];
    public static StarSystemDetailContainer? LoadFromText(string text) => Containers.Load<StarSystemDetailContainer>(text);
}

[XmlName("StarSystemInfrastructureDesigns")]
public sealed class StarSystemInfrastructureDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<StarSystemInfrastructureDesign> starSystemInfrastructureDesigns = [];
    public static StarSystemInfrastructureDesignContainer? LoadFromText(string text) => Containers.Load<StarSystemInfrastructureDesignContainer>(text);
}

[XmlName("InfrastructureDesigns")]
public sealed class InfrastructureDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<InfrastructureDesign> infrastructureDesigns = [];
    public static InfrastructureDesignContainer? LoadFromText(string text) => Containers.Load<InfrastructureDesignContainer>(text);
}

[XmlName("FleetStarSystemPenalties")]
public sealed class FleetStarSystemPenaltyContainer : DesignAbstractContainer
{
    [XmlItems] public List<FleetStarSystemPenalty> fleetStarSystemPenalties = [];
    public static FleetStarSystemPenaltyContainer? LoadFromText(string text) => Containers.Load<FleetStarSystemPenaltyContainer>(text);
}

[XmlName("UserInfrastructureCollections")]
public sealed class UserInfrastructureCollectionContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserInfrastructureCollection> userInfrastructureCollections = [];
    public static UserInfrastructureCollectionContainer? LoadFromText(string text) => Containers.Load<UserInfrastructureCollectionContainer>(text);
}

[XmlName("StarSystemMarkerGenerators")]
public sealed class MarkerGeneratorDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<StarSystemMarkerGenerator> markerGeneratorDesigns = [];
    public static MarkerGeneratorDesignContainer? LoadFromText(string text) => Containers.Load<MarkerGeneratorDesignContainer>(text);
}

[XmlName("UserMarkers")]
public sealed class UserMarkerContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserMarker> userMarkers = [];
    public static UserMarkerContainer? LoadFromText(string text) => Containers.Load<UserMarkerContainer>(text);
}

[XmlName("UserFleetCollections")]
public sealed class UserFleetCollectionContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserFleetCollection> userFleetCollections = [];
    public static UserFleetCollectionContainer? LoadFromText(string text) => Containers.Load<UserFleetCollectionContainer>(text);
}

[XmlName("ShipBuildDesigns")]
public sealed class ShipBuildDesignContainer : RecordContainer
{
    [XmlItems] public List<ShipBuildDesign> shipBuildDesigns = [];
    public static ShipBuildDesignContainer? LoadFromText(string text) => Containers.Load<ShipBuildDesignContainer>(text);
}

[XmlName("ShipLayouts")]
public sealed class ShipLayoutContainer : DesignAbstractContainer
{
    [XmlItems] public List<ShipLayout> shipLayouts = [];
    public static ShipLayoutContainer? LoadFromText(string text) => Containers.Load<ShipLayoutContainer>(text);
}
