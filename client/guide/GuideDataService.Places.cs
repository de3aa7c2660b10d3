namespace Ordovan.GameLogic.Service;

/// <summary>Whom the guide has led hears a word about some places as well, when he first sees them.</summary>
public sealed partial class GuideDataService
{
    const string strPlacesKey = "strGuidePlacesKey", Led = "Guide";

    /// <summary>Who is meant, and then what he has heard of.</summary>
    static string[] Heard => Prefs.Get(strPlacesKey + Role.UniqueId, "").Split(',') is [var whose, ..] heard && whose == Mark ? heard : [Mark];

    static void Hear(string place)
    {
        if (Heard is var heard && heard.Contains(place)) return;
        Prefs.Set(strPlacesKey + Role.UniqueId, string.Join(',', [.. heard, place]));
        Prefs.Save();
    }

    /// <summary>The player sees a place. What is said there is the dialogue that names it.</summary>
    public void Visit(string place)
    {
        if (mGuideID != 0 || HasGuide() || Finished || !Heard.Contains(Led) || Heard.Contains(place)) return;
        if (Xml.Serializer.DSerMgr.Ins.DialogueSer?.GetDialogueAt(place) is not { } talk) return;
        Hear(place);
        // The window comes first, and what is said about it then.
        API.NextFrame.Add(2, _ => API.UIService.OpenGround<DialoguePanelService>(VarStores.Of(talk)));
    }
}
