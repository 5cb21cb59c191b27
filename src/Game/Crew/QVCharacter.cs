using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member.</summary>
[XmlName("Character")]
public partial class QVCharacter : QVObject
{
    /// <summary>What a crew member can do at its level, with its training and equipment.</summary>
    public partial class CharacterStats
    {
        /// <summary>The power of the special ability.</summary>
        public double TrueABL => Later.Answer<double>();
    }
}
