namespace Ordovan.GameLogic.Manager;

// Switches that aren't saved. The developers' console and some windows change them.
public sealed partial class SystemSettingManager
{
    /// <summary>
    /// Whether the window for choosing an item's content opens for every item. The server still ignores the choice if
    /// the item doesn't offer one.
    /// </summary>
    public bool GM_CanSelect;

    /// <summary>Whether the main screen has the size for phones on computers, too.</summary>
    public bool ForceMainPanelToPhoneMode;

    /// <summary>Whether the cards of heroes and items show their objIndex after the name.</summary>
    public bool ShowObjIndex;

    /// <summary>Whether armies set out without a confirmation. Transports and training still need one.</summary>
    public bool QuickAttack;

    /// <summary>Whether all kinds of sweeps are available, whatever the game's configuration says.</summary>
    public bool OpenAutoSaoDang;

    /// <summary>Whether a battle stays on the screen after its end, so that developers can examine it.</summary>
    public bool SuperBattleDebugMode;
    public bool BattlePause;
    public bool ShowBattleEffect = true;
    public bool ShowBattleFlag = true;
    public bool ShowBattleUI = true;
    public bool ShowBattleNameState = true;

    /// <summary>Whether the camera follows the battle. Otherwise it shows the whole field.</summary>
    public bool EnableBattleCamera = true;

    /// <summary>The look of the player's ships, used if the server hasn't sent any.</summary>
    public int BoatType;

    /// <summary>The index of the tab that is selected in the window for learning talents from books.</summary>
    public int ShowTalentLearnStyle;
}
