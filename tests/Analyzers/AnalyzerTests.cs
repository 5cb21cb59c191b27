/*
 * Compiles small samples in memory, runs the analyzers over them and compares the reported ids
 * with the expected ones. Each theory sets its inline text into a class and hands it to Check,
 * which insists that the sample compiles and then runs five analyzers together, so a test also
 * fails when a rule it isn't about reports something. The suppressor is tested apart, because it
 * acts on another analyzer's reports and needs a template beside the source.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;
using Quorvane.Analyzers;

namespace Quorvane.Tests;

public sealed class AnalyzerTests
{
    /// <summary>
    /// The host lists the assemblies that the runtime may load in one string, joined by the
    /// platform's path separator. Samples use types such as Component, so the engine must be on
    /// that list too.
    /// </summary>
    private static readonly MetadataReference[] References =
        ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
            .Split(Path.PathSeparator).Select(p => (MetadataReference)MetadataReference.CreateFromFile(p)).ToArray();

    /// <summary>
    /// With two dollar signs only the doubled braces are filled in, so single ones stay C#. A fresh
    /// local, a string and a check through OrNull pass. One report is expected for each refused
    /// body, so the class around it must satisfy the other rules: Main, for one, would break QV0003
    /// if it weren't readonly.
    /// </summary>
    [Theory]
    [InlineData("return kept == null;", true)]
    [InlineData("return null != kept;", true)]
    [InlineData("return this.kept is not null;", true)]
    [InlineData("return kept is null or { Enabled: false };", true)]
    [InlineData("return kept is { };", true)]
    [InlineData("kept?.Remove(); return true;", true)]
    [InlineData("(kept as Canvas)?.Remove(); return true;", true)]
    [InlineData("return (Named ?? other).Enabled;", true)]
    [InlineData("kept ??= other; return true;", true)]
    [InlineData("return other?.kept == null;", true)]
    [InlineData("return Main == null;", true)]
    [InlineData("return any == null;", true)]
    [InlineData("return thing == null;", true)]
    [InlineData("return kept.IsAlive();", false)]
    [InlineData("kept.OrNull()?.Remove(); return kept.OrNull() == null;", false)]
    [InlineData("var found = Get<Component>(); return found == null;", false)]
    [InlineData("return text == null && Object == null;", false)]
    public async Task Null_tests_on_destroyables_are_refused(string body, bool refused) =>
        Assert.Equal(refused ? ["QV0001"] : [], await Check($$"""
            using Quorvane.Engine;
            class Sample<T> : Component where T : Component
            {
                static readonly Sample<T> Main; Component kept; string text; T any; IDestroyable thing;
                Component Named { get; set; }
                bool Test(Sample<T> other) { {{body}} }
            }
            """));

    /// <summary>
    /// Static members are refused if they can change; readonly, const and get-only ones pass, and
    /// so does an instance member named Now. Without Lines the long passing case would be a line of
    /// 137 characters and break QV0004.
    /// </summary>
    [Theory]
    [InlineData("static int count;", "QV0003")]
    [InlineData("static string Name { get; set; }", "QV0003")]
    [InlineData("static event System.Action Changed;", "QV0003")]
    [InlineData("static readonly int count = 1; const int More = 2; static int Always { get; } = 3; int own; event System.Action Changed;", null)]
    [InlineData("object now = System.DateTime.UtcNow;", "QV0002")]
    [InlineData("object now = System.Environment.TickCount64;", "QV0002")]
    [InlineData("long now = System.Diagnostics.Stopwatch.GetTimestamp();", "QV0002")]
    [InlineData("int Now; int Own() => this.Now;", null)]
    public async Task State_and_time_outside_the_session_are_refused(string members, string? expected) =>
        Assert.Equal(expected == null ? [] : [expected], await Check($"class Sample {{ {Lines(members)} }}"));

    /// <summary>
    /// The same sample is judged by its project and path. A folder named Time doesn't excuse the
    /// Game case, nor does being in the engine excuse Tween.
    /// </summary>
    [Theory]
    [InlineData("Engine", "src/Engine/Time/Clock.cs", false)]
    [InlineData("Engine", "src/Engine/Motion/Tween.cs", true)]
    [InlineData("Game", "src/Game/Services/Time/TimeText.cs", true)]
    [InlineData("Window", "src/Window/RaylibWindow.cs", false)]
    public async Task Only_the_clock_asks_the_system_for_the_time(string project, string path, bool refused) =>
        Assert.Equal(refused ? ["QV0002"] : [],
            await Check("class Sample { object now = System.DateTime.Now; }", project, path));

    /// <summary>
    /// Padding makes the member's line exactly as long as asked: 14 characters, 105 spaces and two
    /// slashes give 121, one over the limit. The length must be at least the member's plus 2, or
    /// the count of spaces turns negative and throws.
    /// </summary>
    [Theory]
    [InlineData("int first = 1;", 121, true)]
    [InlineData("int first = 1;", 120, false)]
    [InlineData("string a = \"A sentence stays whole, however long it is, so that a search finds it.\";", 200, false)]
    [InlineData("string a = \"Too short to be one.\";", 130, true)]
    public async Task Long_lines_are_refused_unless_they_hold_a_sentence(string member, int length, bool refused) =>
        Assert.Equal(refused ? ["QV0004"] : [],
            await Check($"class Sample {{\n{member}{new string(' ', length - member.Length - 2)}//\n}}"));

    /// <summary>
    /// Casts between decimal and binary floating point are refused both ways, as is rounding a
    /// binary number to a count of digits. Whole numbers, rounding to a whole number and rounding a
    /// decimal pass. The method returns object so that a value of any type compiles.
    /// </summary>
    [Theory]
    [InlineData("(decimal)fraction", true)]
    [InlineData("(decimal)(float)fraction", true)]
    [InlineData("(float)exact", true)]
    [InlineData("(double)(exact / 2)", true)]
    [InlineData("(decimal?)fraction", true)]
    [InlineData("new decimal(fraction)", true)]
    [InlineData("Convert.ToDecimal(fraction)", true)]
    [InlineData("decimal.ToDouble(exact)", true)]
    [InlineData("Math.Round(fraction, 5)", true)]
    [InlineData("MathF.Round((float)fraction, 5, MidpointRounding.AwayFromZero)", true)]
    [InlineData("(decimal)whole + (int)exact", false)]
    [InlineData("(double)whole + (float)fraction", false)]
    [InlineData("Math.Round(fraction, MidpointRounding.AwayFromZero)", false)]
    [InlineData("Math.Round(exact, 5)", false)]
    [InlineData("Convert.ToDecimal(whole)", false)]
    public async Task Digits_that_another_platform_rounds_differently_are_refused(string value, bool refused) =>
        Assert.Equal(refused ? ["QV0006"] : [], await Check(
            $"using System;\nclass Sample {{\nobject Of(double fraction, decimal exact, int whole) =>\n{value};\n}}"));

    /// <summary>
    /// The first case holds two fields but expects one report: title passes, Heading doesn't. The
    /// second is refused despite its small letter, because it is a property. Either attribute, a
    /// private or static member, a string, or accessors with bodies lift the rule.
    /// </summary>
    [Theory]
    [InlineData("public Label title = null!; public Label Heading = null!;", "QV0005")]
    [InlineData("public Label title { get; set; } = null!;", "QV0005")]
    [InlineData("public System.Collections.Generic.List<SceneObject> Rows = [];", "QV0005")]
    [InlineData("[NotCopied] public Label Title { get; set; } = null!; [TemplateName(\"Heading\")] public Label Heading = null!;", null)]
    [InlineData("public string Name = null!; Label Own { get; set; } = null!; public static readonly Label Other = null!;", null)]
    [InlineData("public Label Title { get => field; set => field = value; }", null)]
    public async Task Members_that_templates_fill_must_be_fields_that_start_with_a_small_letter(string members,
        string? expected) =>
            Assert.Equal(expected == null ? [] : [expected],
                await Check($"using Quorvane.Engine; class Sample : Component {{ {Lines(members)} }}"));

    [Fact]
    public async Task Members_named_in_a_template_or_an_attribute_dont_count_as_unused()
    {
        var compilation = CSharpCompilation.Create("Sample",
            [CSharpSyntaxTree.ParseText(
                    "class Sample { void Named() { } [System.Obsolete] void Marked() { } void Forgotten() { } }")],
            References, new(OutputKind.DynamicallyLinkedLibrary));
        var found = await compilation.WithAnalyzers([new CallsAllUnused(), new TemplateUseSuppressor()],
            new AnalyzerOptions([new TemplateText()])).GetAnalyzerDiagnosticsAsync();
        // The helper analyzer reports methods without looking for uses. Named is spared by the
        // click in the template and Marked by its attribute; Forgotten stays, although the
        // template holds that word, because there it is only the button's text.
        Assert.Equal("Forgotten", Assert.Single(found, static one => !one.IsSuppressed).Properties["name"]);
    }

    private sealed class TemplateText : AdditionalText
    {
        public override string Path => "Panel.xml";
        public override SourceText GetText(CancellationToken cancellation = default) =>
            SourceText.From("<Button click=\"Named(1)\">Forgotten</Button>");
    }

    /// <summary>Stands in for the editors' own check.</summary>
    [DiagnosticAnalyzer(LanguageNames.CSharp)]
    private sealed class CallsAllUnused : DiagnosticAnalyzer
    {
        /// <summary>
        /// A suppressor picks the diagnostics it acts on by id, so this must be the id of the
        /// editors' rule.
        /// </summary>
        private static readonly DiagnosticDescriptor Unused =
            new("IDE0051", "Unused", "Unused", "Sample", DiagnosticSeverity.Warning, true);
        public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Unused];

        public override void Initialize(AnalysisContext context)
        {
            context.EnableConcurrentExecution();
            context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
            context.RegisterSymbolAction(static method => method.ReportDiagnostic(
                Diagnostic.Create(Unused, method.Symbol.Locations[0],
                    ImmutableDictionary<string, string?>.Empty.Add("name", method.Symbol.Name))), SymbolKind.Method);
        }
    }

    private static string Lines(string members) => members.Replace("; ", ";\n", StringComparison.Ordinal);

    /// <summary>
    /// Gives one id per report, repeats included, so a rule that fires twice fails a test that
    /// expects it once. The project becomes part of the assembly name, by which, with the path, an
    /// analyzer can tell where code belongs.
    /// </summary>
    private static async Task<string[]> Check(string source, string project = "Game",
        string path = "src/Game/Sample.cs")
    {
        var compilation = CSharpCompilation.Create("Quorvane." + project,
            [CSharpSyntaxTree.ParseText(source, path: path)], References, new(OutputKind.DynamicallyLinkedLibrary));
        // A sample that doesn't compile would prove nothing.
        Assert.DoesNotContain(compilation.GetDiagnostics(), d => d.Severity == DiagnosticSeverity.Error);
        var found = await compilation.WithAnalyzers([
            new LivenessAnalyzer(), new StateAnalyzer(), new LineAnalyzer(), new TemplateMemberAnalyzer(),
            new RoundingAnalyzer()
        ]).GetAnalyzerDiagnosticsAsync();
        return found.Select(d => d.Id).ToArray();
    }
}
