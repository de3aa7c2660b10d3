namespace Ordovan.GameLogic.Define;

/// <summary>What a payment message to the server is about.</summary>
public enum ChargeNetStateType { CS_PAY_EXCHANGE_ITEM_CARD = 10, CS_DELETE_ACCOUNT = 30 }

/// <summary>What its answer is about.</summary>
public enum PayShopCallBack { SC_DELETE_ACCOUNT = 30 }
