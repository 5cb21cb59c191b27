using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A question that people answer at a glance, from quizzes.xml.</summary>
[XmlName("Question")]
internal sealed class QuizQuestion : QVObject
{
    public int QuestionId { get; set; }
    public string QuestionText { get; set; } = "";

    /// <summary>Things and people as in rewards: "item:5|crew".</summary>
    public string Right { get; set; } = "";
    public string Wrong { get; set; } = "";
}
