using System.Diagnostics.CodeAnalysis;

namespace Quorvane.Engine;

/// <summary>
/// The living children in drawing order. A walk sees the children as they were when it began,
/// so they may be destroyed, moved and added on the way.
/// </summary>
public readonly struct ChildList
{
    private readonly SceneObject owner;

    internal ChildList(SceneObject owner) => this.owner = owner;

    public int Count => owner.childCount;

    public SceneObject this[int index] =>
        (uint)index < (uint)owner.childCount
            ? owner.children[index]
            : throw new ArgumentOutOfRangeException(nameof(index));

    public SceneObject? FirstOrNull => owner.childCount > 0 ? owner.children[0] : null;

    public Enumerator GetEnumerator()
    {
        owner.childrenAreShared = true;
        return new Enumerator(owner.children, owner.childCount);
    }

    public SceneObject[] ToArray() => owner.children.AsSpan(0, owner.childCount).ToArray();

    public struct Enumerator
    {
        private readonly SceneObject[] items;
        private readonly int count;
        private int index;

        internal Enumerator(SceneObject[] items, int count)
        {
            this.items = items;
            this.count = count;
            index = -1;
        }

        [SuppressMessage("Design", "CA1822", Justification = "enumerator pattern")]
        public readonly SceneObject Current => items[index];

        public bool MoveNext()
        {
            index++;
            return index < count;
        }
    }
}
