namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shop.</summary>
public sealed partial class ShopUIControllerFullPage : ShopUIControllerBase;
