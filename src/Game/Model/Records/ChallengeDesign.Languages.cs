/*
 * Adds a name and a description per language beside the design's own Name and Description. Being
 * marked NotXml, they stay out of the record's XML form, so writing a design and reading it back
 * loses them, whereas QVObject.Copy keeps them. They start empty rather than null, so a missing
 * translation reads as an empty text.
 */
namespace Quorvane.Game;

/// <summary>
/// Names for tools that keep a design in several languages. The game translates its texts by its own table.
/// </summary>
public partial class ChallengeDesign
{
    [NotXml] public string NameZH { get; set; } = "";
    [NotXml] public string NameRU { get; set; } = "";
    [NotXml] public string NameFR { get; set; } = "";
    [NotXml] public string NameDE { get; set; } = "";
    [NotXml] public string NameES { get; set; } = "";
    [NotXml] public string NameJA { get; set; } = "";
    [NotXml] public string NameKO { get; set; } = "";
    [NotXml] public string NameZHHant { get; set; } = "";
    [NotXml] public string NameTR { get; set; } = "";
    [NotXml] public string NameAR { get; set; } = "";
    [NotXml] public string NameVI { get; set; } = "";
    /// <summary>
    /// The descriptions cover the same eleven languages as the names, so a further language needs a
    /// property in both groups.
    /// </summary>
    [NotXml] public string DescriptionZH { get; set; } = "";
    [NotXml] public string DescriptionRU { get; set; } = "";
    [NotXml] public string DescriptionFR { get; set; } = "";
    [NotXml] public string DescriptionDE { get; set; } = "";
    [NotXml] public string DescriptionES { get; set; } = "";
    [NotXml] public string DescriptionJA { get; set; } = "";
    [NotXml] public string DescriptionKO { get; set; } = "";
    [NotXml] public string DescriptionZHHant { get; set; } = "";
    [NotXml] public string DescriptionTR { get; set; } = "";
    [NotXml] public string DescriptionAR { get; set; } = "";
    [NotXml] public string DescriptionVI { get; set; } = "";
}
