/*
 * Wraps lists of game records for XML, one class for each kind of list. A class binds the element
 * name in its XmlName attribute to a single typed list marked with XmlItems, and adds no logic of
 * its own; what the containers share comes from RecordContainer or DesignAbstractContainer. Each
 * list starts empty, so code can loop over a new container without a null check. The element name
 * is part of the data format: a class can be renamed freely beside it, but a changed attribute
 * string no longer matches existing XML.
 */
namespace Quorvane.Game;

[XmlName("AllianceTasks")]
public sealed class AllianceTaskContainer : RecordContainer
{
    [XmlItems] public List<AllianceTask> tasks = [];
}

[XmlName("Situations")]
public sealed class SituationContainer : RecordContainer
{
    [XmlItems] public List<Situation> situations = [];
}

[XmlName("Votes")]
public sealed class VoteContainer : RecordContainer
{
    [XmlItems] public List<Vote> votes = [];
}

[XmlName("VoteResults")]
public sealed class VoteResultsContainer : RecordContainer
{
    [XmlItems] public List<VoteResult> voteResults = [];
}

/// <summary>
/// DesignAbstractContainer isn't reserved for designs: lists that belong to players, such as
/// wishlists, skins and markers, extend it too. Go by the declared base, not by the record's name.
/// </summary>
[XmlName("UserWishlists")]
public sealed class UserWishlistContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserWishlist> userWishlists = [];
}

[XmlName("ChallengeDesigns")]
public sealed class ChallengeDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<ChallengeDesign> challengeDesigns = [];
}

[XmlName("UserChallengeLadders")]
public sealed class UserChallengeLadderContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserChallengeLadder> userChallengeLadders = [];
}

[XmlName("SeasonDesigns")]
public sealed class SeasonDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<SeasonDesign> seasonDesigns = [];
}

[XmlName("Skins")]
public sealed class SkinDesignContainer : DesignAbstractContainer
{
    /// <summary>
    /// The field's name differs from the element's: the XML says Skins, while code reads
    /// skinDesigns.
    /// </summary>
    [XmlItems] public List<Skin> skinDesigns = [];
}

[XmlName("SkinSets")]
public sealed class SkinSetContainer : DesignAbstractContainer
{
    [XmlItems] public List<SkinSet> skinSets = [];
}

[XmlName("UserSkins")]
public sealed class UserSkinContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserSkin> userSkins = [];
}

[XmlName("StarSystemDetails")]
public sealed class StarSystemDetailContainer : RecordContainer
{
    [XmlItems] public List<StarSystemDetail> starSystemDetails = [];
}

[XmlName("StarSystemInfrastructureDesigns")]
public sealed class StarSystemInfrastructureDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<StarSystemInfrastructureDesign> starSystemInfrastructureDesigns = [];
}

[XmlName("InfrastructureDesigns")]
public sealed class InfrastructureDesignContainer : DesignAbstractContainer
{
    [XmlItems] public List<InfrastructureDesign> infrastructureDesigns = [];
}

/// <summary>
/// The plural is irregular, so this name can't be formed by adding an "s" to the record's name and
/// has to be spelled out.
/// </summary>
[XmlName("FleetStarSystemPenalties")]
public sealed class FleetStarSystemPenaltyContainer : DesignAbstractContainer
{
    [XmlItems] public List<FleetStarSystemPenalty> fleetStarSystemPenalties = [];
}

[XmlName("UserInfrastructureCollections")]
public sealed class UserInfrastructureCollectionContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserInfrastructureCollection> userInfrastructureCollections = [];
}

[XmlName("StarSystemMarkerGenerators")]
public sealed class MarkerGeneratorDesignContainer : DesignAbstractContainer
{
    /// <summary>
    /// Three names meet here: the element is StarSystemMarkerGenerators, the record
    /// StarSystemMarkerGenerator, and the field markerGeneratorDesigns. Search for all of them when
    /// you change this list.
    /// </summary>
    [XmlItems] public List<StarSystemMarkerGenerator> markerGeneratorDesigns = [];
}

[XmlName("UserMarkers")]
public sealed class UserMarkerContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserMarker> userMarkers = [];
}

[XmlName("UserFleetCollections")]
public sealed class UserFleetCollectionContainer : DesignAbstractContainer
{
    [XmlItems] public List<UserFleetCollection> userFleetCollections = [];
}

/// <summary>
/// The base is RecordContainer, whereas the other containers named after designs extend
/// DesignAbstractContainer, so code written for that base needs a look before it takes this one.
/// </summary>
[XmlName("ShipBuildDesigns")]
public sealed class ShipBuildDesignContainer : RecordContainer
{
    [XmlItems] public List<ShipBuildDesign> shipBuildDesigns = [];
}

[XmlName("ShipLayouts")]
public sealed class ShipLayoutContainer : DesignAbstractContainer
{
    [XmlItems] public List<ShipLayout> shipLayouts = [];
}
