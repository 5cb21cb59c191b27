using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class CharacterPartObject
{
    /// <summary>Clicking on worn gear does nothing.</summary>
    public void GearButtonClicked(string itemSpriteKey) { }

    public void SetSubPartSortingOrder(int sortingOrder)
    {
        if (subPart.IsAlive()) subPart.Get<Image>()!.SortingOrder = sortingOrder;
    }

    public void ShowRun() => Pose(animates: Type != CharacterPartType.Body, time: 0.1f);

    /// <summary>One change of picture and back. The head rests on its second one.</summary>
    public IEnumerator<Wait> AnimatePartOnce()
    {
        var isHead = Type == CharacterPartType.Head;
        Show(isHead ? StandardSprite : ActionSprite);
        yield return Wait.Seconds(animTime);
        Show(isHead ? ActionSprite : StandardSprite);
    }
}
