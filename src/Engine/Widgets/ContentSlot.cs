namespace Quorvane.Engine;

/// <summary>Marks the part of a widget template into which a user's elements go.</summary>
public sealed class ContentSlot : Component, IHasContent
{
    SceneObject IHasContent.Content => Object;
}
