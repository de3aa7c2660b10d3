namespace Ordovan.GameLogic.Tools;

// Functions that show the portraits of players and heroes, and their frames.
public sealed partial class UIUtilTools
{
    const string RoleIcons = "RoleIcon";

    static RoleHeadInfoSerializer? Heads => Tables.Get<RoleHeadInfoSerializer>();

    /// <summary>Shows a portrait. The sprite sheet contains only faces, even for heroes.</summary>
    public void SetPortrait(CImage? image, int headId)
    {
        if (image is { Alive: true })
            image.ChangeAtlasSprite(RoleIcons, IconOf(headId));
    }

    /// <summary>
    /// Returns the name of a portrait in the sprite sheet. Once a hero of the player has evolved, the player sees the
    /// hero's new picture for everybody who uses this portrait. Others don't see it, because the server only sends them
    /// the portrait's id.
    /// </summary>
    public string IconOf(int headId) =>
        API.DataService.Running<HeadDataSvr>()?.HeadRecordData?.Find(owned => owned.headID == headId)?.headIcon
        ?? Tables.Get<DPhotoItemRuleSer>()?.GetByPhotoID(headId.ToString())?.IconName
        ?? Heads?.GetHead(headId)?.IconName
        ?? "";

    /// <summary>Returns the portraits that every player can choose.</summary>
    public List<RoleHeadInfo> GetHeadIcons() => Heads?.GetHeroIcons((int)PortraitKind.ForEverybody) ?? [];

    /// <summary>Returns the portraits of heroes.</summary>
    public List<RoleHeadInfo> GetHeroIcons() => Heads?.GetHeroIcons((int)PortraitKind.OfHero) ?? [];

    /// <param name="size">The new width and height of the image, or 0 to keep its size.</param>
    public void SetHeadFrame(CImage? image, int frameId, float size = 0)
    {
        if (Tables.Get<DHeadFrameSerializer>()?.Get(frameId) is { } frame)
            SetHeadFrame(image, frame.Img, size);
    }

    /// <param name="size">The new width and height of the image, or 0 to keep its size.</param>
    public void SetHeadFrame(CImage? image, string spriteName, float size = 0)
    {
        if (image is not { Alive: true })
            return;
        if (size != 0)
            image.Box.Size = new(size, size);
        image.ChangeAtlasSprite(AtlasManager.Common, spriteName);
    }

    /// <summary>
    /// Shows the badges of a member of the game hall. Only players of the hall's edition see them, and developers who
    /// have started the game with the console.
    /// </summary>
    public void ShowMember(CImage? badge, CImage? annual, BJType kind, int level, int isAnnual)
    {
        var isMember = (LaunchInfo.bQQ || LaunchInfo.bGM) && level > 0 && kind > BJType.BJ_NONE;
        badge?.Owner.SetActive(isMember);
        annual?.Owner.SetActive(isMember && isAnnual == TableFlag.Yes);
        if (isMember)
            badge?.ChangeSprite(GetBlueDiamondIcon(kind, level));
    }

    /// <summary>Returns the sprite name of the badge that a member of the game hall has.</summary>
    public string GetBlueDiamondIcon(BJType kind, int level) =>
        (kind == BJType.BJ_LUXURY ? "Haohua" : "Normal") + level;

    /// <summary>Makes the image as large as possible within a square, without changing its aspect ratio.</summary>
    public void AdjustRectEnclosure(Picture image, float edge)
    {
        var width = image.Need(Axis.Horizontal).Preferred;
        var height = image.Need(Axis.Vertical).Preferred;
        if (width > 0 && height > 0)
            image.Box.Size = height < width ? new(edge, height / width * edge) : new(width / height * edge, edge);
    }
}
