namespace Quorvane.Game;

public partial class ShipDesignMetadata : QVJsonObject;
