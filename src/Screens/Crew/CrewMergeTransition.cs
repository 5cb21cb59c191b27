using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Two copies meet, and one of them shines.</summary>
public sealed class CrewMergeTransition : MenuPanel
{
    private const float Outside = 50;
    private const double Walk = 1.5;

    private Action? closeAction;
    private CharacterUIEntity? better, gone;

    public Image background = null!;

    /// <summary>The layer of the figures. Its scale makes them large.</summary>
    public SceneObject characterLayer = null!;

    public void Play(QVCharacter consumingCharacter, QVCharacter consumedCharacter, Action closed)
    {
        closeAction = closed;
        background.SetImageSprite(SceneViewManager.Instance.CurrentQvBackground?.BackgroundSprite, nativeSize: false);
        ShowMenu();
        Run(Show(consumingCharacter, consumedCharacter));
    }

    public override void CloseMenu()
    {
        base.CloseMenu();
        // The crew member aboard shares this record, and would go on walking if the panel is closed early.
        better.OrNull()?.Status = CharacterStatus.Stand;
        var then = closeAction;
        closeAction = null;
        then?.Invoke();
    }

    private IEnumerator<Wait> Show(QVCharacter consuming, QVCharacter consumed)
    {
        var group = Object.GetOrAdd<OpacityGroup>();
        group.Alpha = 0;
        group.FadeTo(1, 1);
        // The figure enters as if it had never been merged: without a frame, and not yet golden.
        var level = consuming.BoostLevel;
        consuming.BoostLevel = 0;
        better = Enter(consuming, side: -1);
        consuming.BoostLevel = level;
        gone = Enter(consumed, side: 1);
        better.Object.MoveLocalTo(new Vector3((float)-better.Width / 2, 0, 0), Walk).With(Ease.Linear);
        yield return Wait.Seconds(Walk);
        gone.Object.MoveLocalTo(new Vector3((float)gone.Width / 2, 0, 0), Walk).With(Ease.Linear);
        yield return Wait.Seconds(Walk);
        better.Status = CharacterStatus.Stand;
        yield return Wait.Seconds(0.5);
        gone.CharacterDie();
        yield return Wait.Seconds(0.5);
        better.TintToWhite(start: true);
        yield return Wait.Seconds(3);
        group.FadeTo(0, 1);
        yield return Wait.Seconds(1);
        HandleClose();
    }

    /// <param name="side">−1 for the left, 1 for the right.</param>
    private CharacterUIEntity Enter(QVCharacter crew, int side)
    {
        var figure = CharacterManager.Instance.CreateFigure(characterLayer, crew);
        figure.Object.LocalPosition = new Vector3(side * (characterLayer.Width / 2 + Outside), 0, 0);
        if (figure.barContainer.IsAlive()) figure.barContainer.Active = false;
        crew.characterStatus = CharacterStatus.Stand;
        figure.Status = CharacterStatus.Move;
        figure.SwitchFacing(facingLeft: side > 0);
        return figure;
    }
}
