Console.WriteLine("Vellacor");
