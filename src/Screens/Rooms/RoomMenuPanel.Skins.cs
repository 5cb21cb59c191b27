/*
 * Offers skins for the selected room and puts on the one chosen. InitializeSkins hands skinPanel a
 * SkinWearer that calls Wear with the choice. Wear passes it to StartRoomUpgrade with
 * CheckAmmoSkin as the callback, which may ask about the room's ammo before PostSkinSelectionClose
 * shuts the menus. The chooser and mainPanel take turns on screen through ShowFace.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Other looks for the room.</summary>
public sealed partial class RoomMenuPanel
{
    public SkinChooser skinPanel = null!;
    public SceneObject skinsButton = null!;

    public void ShowSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenSkinsPanel();
    }

    /// <summary>
    /// Plays no click, so that code can open the chooser by itself; ShowSkinsPanel adds the sound
    /// for a press.
    /// </summary>
    public void OpenSkinsPanel() => ShowFace(skins: true);

    public void CloseSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowFace(skins: false);
    }

    private void ShowFace(bool skins)
    {
        skinPanel.Object.Active = skins;
        mainPanel.Active = !skins;
    }

    private void InitializeSkins(QVRoom room, RoomDesign design)
    {
        var wearer = new SkinWearer(design.RoomName, design.RoomDescription, room.CurrentSkin?.SkinSetId ?? 0,
            SkinOffer.For(room), skin => RoomPicture.Of(design, skin), skin => Wear(design, skin))
        {
            Room = design,
            Seconds = design.ConstructionTime
                - RoomManager.SparedForSkin(room, design, SettingsManager.Instance.settings),
        };
        // A locked room or one under construction hides the button, though the chooser is still
        // filled.
        skinsButton.Active = wearer.HasChoice && CanChange(room);
        if (wearer.HasChoice) skinPanel.Show(wearer);
    }

    private void Wear(RoomDesign design, Skin? skin)
    {
        // The choice comes some time after the panel was filled, so the room is looked up again
        // and nothing happens if it has gone.
        if (selectedRoomEntity.OrNull() is not { } entity || Room is not { } room) return;
        // A change of skin runs as an upgrade to the design the chooser was filled with, with no
        // purchase attached.
        RoomPlacement.AskBeforeLoss([entity], () => MainSceneUIManager.Instance.OrNull()?.StartRoomUpgrade(entity,
            () => CheckAmmoSkin(room, skin), design, serverPurchase: null, skin));
    }

    /// <summary>A set may also dress what the room fires.</summary>
    private static void CheckAmmoSkin(QVRoom room, Skin? skin)
    {
        // A null skin means the default look. The set the room still carries is then checked
        // instead, to find ammo skins that could be reverted.
        var set = skin?.SkinSetId ?? room.CurrentSkin?.SkinSetId ?? 0;
        if (room.RoomDesign is not { IsAmmoRoom: true } design || !UserManager.GetAllSkinsBySkinSetId(set)
            .Exists(other => other.SkinType == SkinOffer.KindOf(design.ManufactureType)))
        {
            PostSkinSelectionClose();
            return;
        }
        var (title, question) = skin != null
            ? ("Ammo Skins Detected",
                "This skin set has associated skins for this room's ammo. Would you like to apply them all automatically?")
            : ("Ammo Skin Changes Detected",
                "Your current skin set has associated skins for this room's ammo. Would you like to revert them all to the default skins automatically?");
        AlertController.ShowOptionPanel(title.Translate(), question.Translate(), yes =>
        {
            // Without a skin, set 0 is sent, which puts the ammo back to its default look. A
            // refusal leaves the menus open.
            if (!yes) PostSkinSelectionClose();
            else UserManager.Instance.SetAmmoSkins(room.RoomId, skin?.SkinSetId ?? 0, static error =>
            {
                if (error == null) PostSkinSelectionClose();
                else AlertController.ShowRefusal(error);
            });
        });
    }

    private static void PostSkinSelectionClose()
    {
        HomeScene.selectionMenuOpened = true;
        MenuPanelController.CloseAllMenuPanels();
    }
}
