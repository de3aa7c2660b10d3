namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes wear equipment.</summary>
public sealed class HeroEquipDataService : ShellService
{
    const int CS_SUB_MSG_EQUIPMENT_REMOVE = 1;

    /// <summary>A hero takes something off.</summary>
    public void SendEquipRemoveMsg(string heroUID, string equipId) =>
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_EQUIPMENT, VarStores.Of(CS_SUB_MSG_EQUIPMENT_REMOVE, heroUID, equipId));
}
