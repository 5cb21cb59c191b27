/*
 * GameController matches the active scene's name against these, so each must equal its scene's
 * name.
 */
namespace Quorvane.Game;

public enum GameSceneName
{
    Unknown, AdventureScene, BattleScene, CrewDisplayScene, CrewMergeScene, InspectScene, IntroScene, LoadingScene,
    LotteryScene, MainScene, RewardCollectionScene, StoryScene, TournamentRewardScene, QuizScene, CrateRewardScene,
    FeatureScene,
}
