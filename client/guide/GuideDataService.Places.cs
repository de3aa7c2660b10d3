namespace Ordovan.GameLogic.Service;

// Short conversations about some places, when the player sees them for the first time. Only players who have followed
// the tutorial get them.
public sealed partial class GuideDataService
{
    const string strPlacesKey = "strGuidePlacesKey";

    /// <summary>The entry among the known places which says that the player has followed the tutorial.</summary>
    const string GuidedMark = "Guide";

    /// <summary>
    /// The places that the player has already heard about. The first entry is the mark that identifies the player.
    /// </summary>
    static string[] KnownPlaces
    {
        get
        {
            var entries = Prefs.Get(strPlacesKey + Role.UniqueId, "").Split(',');
            return entries[0] == PlayerMark ? entries : [PlayerMark];
        }
    }

    static void AddKnownPlace(string place)
    {
        var knownPlaces = KnownPlaces;
        if (knownPlaces.Contains(place))
            return;
        Prefs.Set(strPlacesKey + Role.UniqueId, string.Join(',', [.. knownPlaces, place]));
        Prefs.Save();
    }

    /// <summary>
    /// Shows the conversation about a place, if there is one, when the player sees the place for the first time.
    /// </summary>
    public void Visit(string place)
    {
        if (mGuideID != Tutorials.None || HasGuide() || IsTutorialOff)
            return;
        if (!KnownPlaces.Contains(GuidedMark) || KnownPlaces.Contains(place))
            return;
        if (Xml.Serializer.DSerMgr.Ins.DialogueSer?.GetDialogueAt(place) is not { } dialogue)
            return;
        AddKnownPlace(place);
        // Let the window open first, because the conversation is about it.
        API.NextFrame.Add(nextFrame: 2, _ =>
            API.UIService.OpenGround<DialoguePanelService>(VarStores.Of(new DialoguePanelService.Arguments(dialogue)))
        );
    }
}
