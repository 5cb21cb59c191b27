/*
 * Shows a crew profile in a popup. A design is first turned into a character by Recruit, so both
 * kinds of input go through Fetch, which fills the stage, head and sheet only after the download
 * has ended.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A read-only profile: of a crew member, or of one that could be hired.</summary>
public sealed class CharacterInfoPopupPanel
    : MenuPanel, IDesignInfoPanel<CharacterDesign>, IDesignInfoPanel<QVCharacter>
{
    public CrewStage stage = null!;
    public CrewHead head = null!;
    public CrewSheet sheet = null!;

    public void ShowDesign(CharacterDesign design) => UpdateCharacterInfo(design);
    public void ShowDesign(QVCharacter design) => UpdateCharacterInfo(design);

    public void UpdateCharacterInfo(CharacterDesign characterDesign) =>
        Fetch(QVCharacter.Recruit(characterDesign), isDesign: true);

    public void UpdateCharacterInfo(QVCharacter character) => Fetch(character, isDesign: false);

    private void Fetch(QVCharacter crew, bool isDesign)
    {
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, crew.CharacterDesign);
        AlertController.StartAssetDownload(files, threadLimit: 10, endAction: success =>
        {
            // The callback may come after the panel was closed, when its parts must not be
            // touched. After a failed download the panel keeps what it showed before.
            if (!success || IsDestroyed) return;
            stage.Show(crew);
            head.Show(crew, isDesign);
            sheet.Show(crew, canLevelUp: false, isPopup: true);
        });
    }
}
