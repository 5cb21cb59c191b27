using System.Xml.Serialization;

namespace Quorvane.Game;

/// <summary>The level of a building, and the time of the last change.</summary>
public class StarSystemInfrastructureDetail
{
    [XmlAttribute] public int StarSystemInfrastructureDetailId { get; set; }
    [XmlAttribute] public int StarSystemInfrastructureId { get; set; }
    [XmlAttribute] public int InvestmentLevel { get; set; } = 1;
    [XmlAttribute] public DateTime InvestmentStartDate { get; set; } = new(2000, 1, 1);
}
