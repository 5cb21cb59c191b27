using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class SceneChangeTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_next_scene_opens_behind_a_closed_cover()
    {
        var covered = 0f;
        Scenes.Current.Opened.Add(this, _ => covered = AlertController.GetTransitionProgress());
        var next = Scenes.Current.Prepare("LoadingScene");
        SharedManager.GoToSceneAsync("LoadingScene", "Exiting Hyperspace...", operation: next);
        SharedManager.GoToSceneAsync("MainScene");
        Assert.False(next.IsDone);
        game.Until(() => next.HasOpened);
        Assert.Equal(1, covered);
        game.Until(() => AlertController.GetTransitionProgress() == 0);
        Assert.Equal(GameSceneName.LoadingScene, GameController.CurrentScene);
        Assert.False(Configuration.sceneTransitioning);
    }

    [Fact]
    public void A_scene_that_cant_be_opened_leaves_nobody_in_the_dark()
    {
        SharedManager.GoToSceneAsync("NoSuchScene");
        game.Until(AlertController.IsOptionalAlertOpen);
        game.ExpectError("There is no scene \"NoSuchScene\"");
        game.Until(() => AlertController.GetTransitionProgress() == 0);
        AlertController.HideAlert();
        game.Until(() => GameController.CurrentScene == GameSceneName.LoadingScene);
    }

    [Fact]
    public void The_galaxy_map_waits_for_the_cover()
    {
        var covered = 0f;
        SharedManager.ToggleGalaxyMapAsync(() => covered = AlertController.GetTransitionProgress());
        game.Until(() => covered > 0);
        Assert.Equal(1, covered);
    }
}
