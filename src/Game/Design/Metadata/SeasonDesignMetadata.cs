namespace Quorvane.Game;

public partial class SeasonDesignMetadata : QVJsonObject;
