using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the list of cards that something can contain. The arguments are two numbers that say where the
/// window was opened from, then either a letter of the tavern, or the number of cards and the cards. For the book of
/// all heroes nothing follows.
/// </summary>
public sealed class HeroDropCardsPanelService : WindowService<HeroDropCardsPanel>
{
    public const int FromWindow = -1;
    public const int HANDBOOKTAB = 2;
    public const int PREVIEW = 5;
    const int Source = 2;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() <= Source || varStore?.GetObject(Source) is not PubCardPack letter)
            return;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_PUB, args =>
        {
            const int what = 2;
            const int pack = 3;
            const int first = 4;
            if ((PubAnswers)args.GetInt(what) != PubAnswers.Chances || args.GetInt(pack) != letter.nCardPackId)
                return;
            var guests = new List<(string, float)>();
            for (var i = first; i + 1 < args.GetCount(); i += 2)
                guests.Add((args.GetString(i), args.GetFloat(i + 1)));
            Shown?.Fill(API.DataService.Running<GeneralInfoService>()?.GetPreviewCards(guests) ?? []);
        });
        Request(() => Helper.Net.Send(PubOrders.AskChances, letter.nCardPackId));
    }
}
