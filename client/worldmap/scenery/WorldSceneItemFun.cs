namespace Ordovan.GameLogic.Scene.World;

/// <summary>What the map writes below cities and other buildings.</summary>
/// <param name="mStrBuildName">Empty for one without a name of its own.</param>
public readonly record struct BuildNameInfo(string mStrBuildName, string mStrOwnerName, Color Color)
{
    public string Text => mStrOwnerName.Length == 0 ? mStrBuildName : IsNamedAfterOwner ? mStrOwnerName : $"{mStrBuildName} · {mStrOwnerName}";

    /// <summary>Most cities bear the name of their lord: it is said once.</summary>
    bool IsNamedAfterOwner => mStrBuildName.Length == 0 || mStrOwnerName == mStrBuildName || mStrOwnerName.EndsWith("]" + mStrBuildName, StringComparison.Ordinal);
}

public static class WorldSceneItemFun
{
    /// <param name="land">The name of the place, for what has none of its own.</param>
    public static BuildNameInfo GetBuildName(WorldBuildInfo? build, string land)
    {
        if (build is null) return new(land, "", API.MapRelationTools.SCENE_COLOR_REGION_NPC);
        var hidden = build.PlayerName.Length > 0 && build.PlayerName != API.Role.Name && API.DataService.Get<RuinsBattleDataService>()?.InvisiblePosInfo(build.ServerX, build.ServerY) == true;
        // Main cities are called like their lords.
        var name = build.HasOwnName && !hidden ? build.Name : land;
        var owner = hidden ? API.Text.GetUIString("UI_QuestionMask") : build.PlayerName.Length == 0 ? build.AllianceName
            : build.AllianceShort.Length > 0 ? $"[{build.AllianceShort}]{build.PlayerName}" : build.PlayerName;
        // How strong its guards are matters as long as nobody holds it.
        var free = build.PlayerUID.Length == 0 && build.AllianceName.Length == 0 && build.ShownLevel > 0 && !WorldBuildInfo.OnOneTile(build.CityType);
        return new(free && name.Length > 0 ? Wording.Level(name, build.Level) : name, owner, ColorOf(build));
    }

    /// <summary>Pale, for full colours drown in the grass; the green of the player's own is lost there even so.</summary>
    static Color ColorOf(WorldBuildInfo build)
    {
        if (build.PlayerUID == API.Role.UniqueId) return white;
        var full = API.MapRelationTools.GetSceneRelationColor(build);
        return new((full.R + 1) / 2, (full.G + 1) / 2, (full.B + 1) / 2);
    }

    static readonly Color white = new(1, 1, 1);
}
