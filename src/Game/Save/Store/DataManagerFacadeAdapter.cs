// Features call the save store by this name.
global using DataManagerFacadeAdapter = Quenmarsh.SaveLoadManager.DataManager;
