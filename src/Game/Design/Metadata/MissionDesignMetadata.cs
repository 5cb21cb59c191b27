namespace Quorvane.Game;

public partial class MissionDesignMetadata : QVJsonObject;
