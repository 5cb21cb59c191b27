namespace Quorvane.Game;

public partial class RewardDesignMetadata : QVJsonObject;
